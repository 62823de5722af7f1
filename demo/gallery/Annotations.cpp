/*
 * Builds charts that carry annotations: figures at points of the plot, lines at values and texts
 * along the axes. A setup function gives its chart data or an empty paper, gathers figures in a
 * Figures object or lines in a list of LineAt, and then hands them over as parallel lists, one
 * list for each property. Entry n of every such list belongs to the same annotation, so order and
 * count matter throughout. The Theme at the end enters the setup functions in the gallery, which
 * calls them later with the handle of a fresh chart.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

// What a host writes into the plot: figures with texts, lines at values, texts along the axes.
namespace {

constexpr SIZE Size{760, 520}, Large{1000, 700};

// Figures in the order in which the chart takes them: later ones build on earlier ones.
class Figures {
public:
    // Each call appends one entry to all five lists, which keeps them equally long. A figure
    // without words still gets a blank text, so that the texts stay in step with the points.
    void Add(double x, double y, int nType, const std::wstring& text = L" ", COLORREF cr = Color(0, 0, 0))
    {
        m_x.push_back(x);
        m_y.push_back(y);
        m_types.push_back(nType);
        m_texts.push_back(text);
        m_colors.push_back(cr);
    }
    // Takes three entries: the two corners as types 46 and 47, then the shape itself, which
    // repeats the second corner and alone carries the colour. Lists that run parallel to the
    // figures, such as the axes in StackedAxes, must count all three.
    void Between(double x1, double y1, double x2, double y2, int nType, COLORREF cr = Color(0, 0, 0))
    {
        Add(x1, y1, 46);
        Add(x2, y2, 47);
        Add(x2, y2, nType, L" ", cr);
    }
    // Takes two entries, start and end. The kind of line is in the start type, as AllFigures shows
    // by varying nStart, while nEnd varies what stands at the end.
    void Line(double x1, double y1, double x2, double y2, int nStart = 38, int nEnd = 45, COLORREF cr = Color(0, 0, 0))
    {
        Add(x1, y1, nStart, L" ", cr);
        Add(x2, y2, nEnd, L" ", cr);
    }
    // Passes the lists as they are now, so it belongs after the last Add. The types go out in the
    // order of the calls, which figures made of several entries depend on.
    void SetTo(int hChart) const
    {
        SetList(hChart, CQP_daGRAPHANNOTATIONX, m_x);
        SetList(hChart, CQP_daGRAPHANNOTATIONY, m_y);
        SetList(hChart, CQP_naGRAPHANNOTATIONTYPE, m_types);
        SetTexts(hChart, CQP_szaGRAPHANNOTATIONTEXT, m_texts);
        SetList(hChart, CQP_dwaGRAPHANNOTATIONCOLOR, m_colors);
        Set(hChart, CQP_bSHOWGRAPHANNOTATIONS, 1);
    }

private:
    std::vector<double>       m_x, m_y;
    std::vector<int>          m_types;
    std::vector<std::wstring> m_texts;
    std::vector<COLORREF>     m_colors;
};

// The text is only pointed to and must live until SetLines has copied it.
struct LineAt {
    double dValue;
    const wchar_t* pszText;
    int nType;
    COLORREF cr;
};

// Turns rows into the parallel lists that the properties take. Lines at x values and lines at y
// values have separate properties, so a chart can have both by calling this once for each, as
// LineTexts does.
void SetLines(int hChart, bool bXValues, const std::vector<LineAt>& lines)
{
    std::vector<double> values;
    std::vector<std::wstring> texts;
    std::vector<int> types;
    std::vector<COLORREF> colors;
    for (const LineAt& line : lines) {
        values.push_back(line.dValue);
        texts.push_back(line.pszText);
        types.push_back(line.nType);
        colors.push_back(line.cr);
    }
    SetList(hChart, bXValues ? CQP_daVERTLINEANNOTATION : CQP_daHORZLINEANNOTATION, values);
    SetTexts(hChart, bXValues ? CQP_szaVERTLINEANNOTATIONTEXT : CQP_szaHORZLINEANNOTATIONTEXT, texts);
    SetList(hChart, bXValues ? CQP_naVERTLINEANNOTATIONTYPE : CQP_naHORZLINEANNOTATIONTYPE, types);
    SetList(hChart, bXValues ? CQP_dwaVERTLINEANNOTATIONCOLOR : CQP_dwaHORZLINEANNOTATIONCOLOR, colors);
    Set(hChart, bXValues ? CQP_bSHOWVERTLINEANNOTATIONS : CQP_bSHOWHORZLINEANNOTATIONS, 1);
}

// Nothing but paper: values 0 to nTop up, 1 to nPoints across
void SetPaper(int hChart, const wchar_t* pszTitle, const wchar_t* pszSub, int nPoints, int nTop)
{
    SetTitles(hChart, pszTitle, pszSub);
    // The one subset is there for its number of points, which sets the width of the paper. Its
    // values are all -nTop, for example -30, and so lie below the scale that starts at 0.
    SetData(hChart, {L"Paper"}, std::vector<float>(std::size_t(nPoints), float(-nTop)));
    Set(hChart, CQP_bSHOWLEGEND, 0);
    Set(hChart, CQP_nGRIDLINECONTROL, 3);
    Set(hChart, CQP_nYAXISSCALECONTROL, 3);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, nTop);
}

void Sales(int hChart)
{
    SetTitles(hChart, L"Ice Cream", L"Thousands of cones a week");
    std::vector<float> cones;
    CScatter scatter;
    // Before the scatter is added, the wave runs around 26 with a swing of 17, between 9 and 43.
    for (int week = 0; week < 26; ++week) cones.push_back(float(26 + 17 * std::sin((week - 5) / 5.2) + 2.5 * scatter.Next()));
    // Index 16 is the 17th point, because points count from 1 on the x axis. The figure for the
    // fair below stands at 17 and 61 to meet it, so the two must change together.
    cones[16] = 61;
    SetData(hChart, {L"Cones"}, cones);
    Set(hChart, CQP_bSHOWLEGEND, 0);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    Set(hChart, CQP_nYAXISSCALECONTROL, 3);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, 75);
    Figures figures;
    figures.Add(17, 61, 190, L"Town fair", Color(180, 30, 30));
    figures.SetTo(hChart);
    SetLines(hChart, false, {{50, L"Target", 5, Color(0, 120, 60)}});
    SetList<double>(hChart, CQP_daXAXISANNOTATION, {4, 8, 9, 22});
    SetTexts(hChart, CQP_szaXAXISANNOTATIONTEXT, {L"New kiosk", L"Holidays", L"Price rise", L"School starts"});
    // One colour for each of the four texts above.
    SetList<COLORREF>(hChart, CQP_dwaXAXISANNOTATIONCOLOR, std::vector<COLORREF>(4, Color(255, 255, 255)));
    Set(hChart, CQP_bSHOWXAXISANNOTATIONS, 1);
    for (const unsigned id : {CQP_nGRAPHANNOTATIONTEXTSIZE, CQP_nLINEANNOTATIONTEXTSIZE, CQP_nAXISANNOTATIONTEXTSIZE}) Set(hChart, id, 100);
}

void AllFigures(int hChart)
{
    SetPaper(hChart, L"Figures", L"Everything that an annotation can show", 40, 30);
    Figures figures;
    const COLORREF blue = Color(30, 70, 170), red = Color(180, 40, 40), green = Color(30, 120, 60);
    // Types 1 to 36 in three rows of twelve. For n = 13 the column is 1 and the row is 1, which
    // puts type 14 at x = 2.9 and y = 26.9.
    for (int n = 0; n < 36; ++n) figures.Add(1.5 + n % 12 * 1.4, 28.5 - 1.6 * (n / 12), 1 + n, L" ", blue);
    for (int n = 0; n < 9; ++n) figures.Add(19.5 + n * 1.3, 28.5, 92 + n, L" ", red);
    figures.Add(19.5, 27.4, 72);
    figures.Add(20.8, 27.4, 73);
    // The start type stays 38 while the end types run from 181 to 186.
    for (int n = 0; n < 6; ++n) figures.Line(19.5 + n * 2, 24.2, 21 + n * 2, 26.4, 38, 181 + n, red);

    // lines of every kind, side by side
    std::vector<int> starts;
    for (int n = 38; n <= 44; ++n) starts.push_back(n);
    for (int n = 87; n <= 91; ++n) starts.push_back(n);
    for (int n = 105; n <= 124; ++n) starts.push_back(n);
    // The three ranges give 7 + 5 + 20 = 32 kinds, which fill two columns of 16. The divisions are
    // whole: n = 17 gives x = 11 and y = 21.8, the second line of the second column.
    for (std::size_t n = 0; n < starts.size(); ++n) {
        const double x = 1 + 10 * double(n / 16), y = 22.5 - 0.7 * double(n % 16);
        figures.Line(x, y, x + 8.5, y, starts[n]);
    }
    // boxes, rounded boxes and ellipses: outlines, filled, hatched
    const int shapes[][3] = {{48, 55, 157}, {56, 63, 163}, {64, 71, 169}};
    // Each row of the table holds the first of seven outline types, the one filled type and the
    // first of six hatched types. The first row thus draws 48 to 54, then 55, then 157 to 162.
    // Outlines take the upper half of a row, the others the lower half; the last row ends at 14.6
    // - 3.2 = 11.4, above the polygons.
    for (int row = 0; row < 3; ++row) {
        const double y = 22 - 3.7 * row;
        for (int n = 0; n < 7; ++n) figures.Between(22 + 2.6 * n, y - 1.4, 24 + 2.6 * n, y, shapes[row][0] + n, blue);
        figures.Between(22, y - 3.2, 24, y - 1.8, shapes[row][1], green);
        for (int n = 0; n < 6; ++n) figures.Between(24.6 + 2.6 * n, y - 3.2, 26.6 + 2.6 * n, y - 1.8, shapes[row][2] + n, green);
    }
    // polygons and bent lines
    const int ends[] = {76, 175, 176, 177, 178, 179, 180, 77, 78, 79, 80, 81, 82, 83};
    // Each shape takes four entries in a fixed order: 74 begins it, 75 adds two more points, and
    // the type from ends closes it. The last shape starts at 36.75 and reaches 38.95, still inside
    // the 40 points of the paper.
    for (int n = 0; n < 14; ++n) {
        const double x = 1 + 2.75 * n;
        figures.Add(x, 8, 74);
        figures.Add(x + 1, 10, 75);
        figures.Add(x + 2.2, 9, 75);
        figures.Add(x + 1.5, 7.2, ends[n], L" ", n < 7 ? red : blue);
    }
    // texts with a line to their point, texts along lines
    const int callouts[] = {37, 187, 188, 189, 190, 191, 192};
    for (int n = 0; n < 7; ++n) figures.Add(2 + 3.6 * n, 2, callouts[n], L"Point", red);
    // The text comes right after its line and repeats the line's end point, since it builds on the
    // entries before it.
    for (int n = 0; n < 3; ++n) {
        figures.Line(28 + 4 * n, 1.5, 31 + 4 * n, 5, 38, 45, green);
        figures.Add(31 + 4 * n, 5, 194 + n, L"along", green);
    }
    // These three share one point and must stay together in this order: 84 and 85 bring pieces of
    // the text, and 86 comes last with no words of its own.
    figures.Add(34, 28.9, 84, L"Gathered first,\n");
    figures.Add(34, 28.9, 85, L"written\nline by line");
    figures.Add(34, 28.9, 86);
    figures.SetTo(hChart);
}

void Sides(int hChart)
{
    SetPaper(hChart, L"Texts around a Point", L"Letters that name a place", 10, 2);
    Figures figures;
    const wchar_t letters[] = L"rlRLgfCxsmSMdDeE";
    // The first eight letters stand in the upper row, the others below. In the upper row every
    // second point is 0.2 higher, so that neighbouring texts are not level. For n = 0 the text is
    // "|rText r" at x = 2 and y = 1.5; for n = 9 it is "|mText m" at x = 3 and y = 0.5.
    for (int n = 0; n < 16; ++n)
        figures.Add(2 + n % 8, n < 8 ? 1.5 + n % 2 * 0.2 : 0.5, 18, std::wstring(L"|") + letters[n] + L"Text " + letters[n],
                    n < 8 ? Color(30, 70, 170) : Color(180, 40, 40));
    // The number after |a runs through 0, 450, 900 and 1350, and a second bar ends it before the
    // text starts.
    for (int n = 0; n < 4; ++n) figures.Add(3 + 1.5 * n, 1, 16, L"|a" + std::to_wstring(450 * n) + L"|Turned", Color(30, 120, 60));
    figures.SetTo(hChart);
    Set(hChart, CQP_nGRAPHANNOTATIONTEXTSIZE, 100);
}

// Texts look for room: none lies on a symbol or on another text
void Crowd(int hChart)
{
    SetPaper(hChart, L"Trees in a Park", L"Every tree has its number", 40, 30);
    Figures figures;
    CScatter scatter;
    for (int n = 0; n < 90; ++n) {
        const double x = 20.5 + 18.5 * scatter.Next(), y = 15 + 13.5 * scatter.Next();
        // Trees 1, 4, 7 and so on, where n % 3 is zero, are brown and the others green.
        figures.Add(x, y, 16, L"Tree " + std::to_wstring(n + 1), n % 3 ? Color(30, 120, 60) : Color(150, 90, 30));
    }
    figures.SetTo(hChart);
}

// A text stands at the corner that the host names, or at the first free one, and is left out where there is no room.
template <int nPlacement> void Corners(int hChart)
{
    // The placement is a template argument because a gallery entry holds a plain function that
    // takes only the chart. Each placement thus becomes a function of its own; any value but 1
    // gets the second subtitle.
    SetPaper(hChart, L"Shops", nPlacement == 1 ? L"Names at a free corner" : L"Names at the lower right only", 10, 10);
    Figures figures;
    CScatter scatter;
    for (int n = 0; n < 24; ++n) {
        const double x = 5.5 + 4 * scatter.Next(), y = 5 + 4 * scatter.Next();
        // The type comes to n + 1, from 1 to 24: n = 13 gives 1 + 1 + 12 = 14. Shops 6, 12, 18 and
        // 24 name their side themselves with |l, beside the placement that holds for the whole
        // chart.
        figures.Add(x, y, 1 + n % 12 + n / 12 * 12, (n % 6 == 5 ? L"|lShop " : L"Shop ") + std::to_wstring(n + 1), n % 2 ? Color(30, 70, 170) : Color(180, 40, 40));
    }
    figures.SetTo(hChart);
    Set(hChart, CQP_nANNOTATIONTEXTPLACEMENT, nPlacement);
}

void LineTypes(int hChart)
{
    SetPaper(hChart, L"Lines", L"Every type, at a value", 8, 38);
    std::vector<std::wstring> names;
    std::vector<LineAt> lines;
    // All names are made before the first pointer to one is taken. A growing vector moves its
    // strings, which would leave pointers from c_str() dangling, so the two loops must not be
    // joined.
    for (int n = 0; n < 36; ++n) names.push_back(L"|R" + std::to_wstring(n));
    // Type n lies at value n + 1, so the lines fill 1 to 36 below the top of 38. The colour parts
    // stay in range: the last line has 175, 60 and 40.
    for (int n = 0; n < 36; ++n) lines.push_back({n + 1.0, names[std::size_t(n)].c_str(), n, Color(n * 5, 60, 180 - n * 4)});
    SetLines(hChart, false, lines);
    Set(hChart, CQP_szRIGHTANNOTATIONSPACE, L"MMM");
    Set(hChart, CQP_nANNOTATIONSPACEMODE, 1);
}

// Outside the plot the host keeps room for them
void LineTexts(int hChart)
{
    SetTitles(hChart, L"Names of Lines", L"Letters that name a place");
    SetData(hChart, {L"Paper"}, {1, 2, 1, 2, 1, 2, 1, 2});
    Set(hChart, CQP_nYAXISSTYLE, 1); // its labels would stand where those at the left do
    Set(hChart, CQP_bSHOWLEGEND, 0);
    Set(hChart, CQP_nGRIDLINECONTROL, 3);
    Set(hChart, CQP_nYAXISSCALECONTROL, 3);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, 100);
    const COLORREF blue = Color(30, 70, 170), red = Color(180, 40, 40);
    SetLines(hChart, false,
             {{96, L"|RAt R\nin two lines", 0, blue},
              {78, L"|hAt h", 0, blue},
              {62, L"|LAt L", 0, blue},
              {46, L"|HAt H", 0, blue},
              {30, L"|cAt c", 0, blue},
              {22, L"|rAt r", 0, blue},
              {14, L"No letter", 0, blue},
              {11, L"|BAt B", 0, blue}});
    // The places lie between or just beyond the eight points, and two of the texts have a second
    // line.
    SetLines(hChart, true,
             {{1.5, L"|TAt T", 1, red},
              {2.6, L"|HAt H\nin two lines", 1, red},
              {3.6, L"|BAt B", 1, red},
              {4.6, L"|hAt h", 1, red},
              {5.6, L"|cAt c", 1, red},
              {6.6, L"|tAt t", 1, red},
              {7.6, L"No letter", 1, red}});
    // All four sides get the same room, because the texts above go to every side of the plot.
    for (const unsigned id : {CQP_szLEFTANNOTATIONSPACE, CQP_szTOPANNOTATIONSPACE, CQP_szRIGHTANNOTATIONSPACE, CQP_szBOTTOMANNOTATIONSPACE})
        Set(hChart, id, L"MMMMMM");
    Set(hChart, CQP_nANNOTATIONSPACEMODE, 1);
}

// The same lines and texts, with only the plotting method changed.
void LineTextsBesideBars(int hChart)
{
    LineTexts(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, 18);
}

// Texts that would cover each other stand in groups, each with a line to its value
void AxisTexts(int hChart)
{
    SetTitles(hChart, L"Climbing", L"Metres above the sea");
    std::vector<float> heights;
    // Level at 400, then 110 more at each point, then 170 less. The pieces meet without a jump: n
    // = 29 gives 400 + 110 * 18 = 2380, and n = 30 starts the descent from 2380.
    for (int n = 0; n < 40; ++n) heights.push_back(float(n < 12 ? 400 : n < 30 ? 400 + 110 * (n - 11) : 2380 - 170 * (n - 30)));
    SetData(hChart, {L"Height"}, heights);
    Set(hChart, CQP_bSHOWLEGEND, 0);
    Set(hChart, CQP_nGRIDLINECONTROL, 3);
    // 1750, 1790 and 1830 lie close together on purpose of the grouping, as do 12, 13 and 14 on
    // the x axis; the other values have room around them.
    SetList<double>(hChart, CQP_daYAXISANNOTATION, {700, 1750, 1790, 1830, 2500});
    SetTexts(hChart, CQP_szaYAXISANNOTATIONTEXT, {L"Last village", L"Trees end", L"First snow", L"Hut", L"Top"});
    SetList<double>(hChart, CQP_daXAXISANNOTATION, {12, 13, 14, 24, 30, 31});
    SetTexts(hChart, CQP_szaXAXISANNOTATIONTEXT, {L"Breakfast", L"Start", L"Bridge", L"Rest", L"Top", L"Descent"});
    Set(hChart, CQP_bSHOWXAXISANNOTATIONS, 1);
    Set(hChart, CQP_bSHOWYAXISANNOTATIONS, 1);
}

void StackedAxes(int hChart)
{
    SetTitles(hChart, L"Greenhouse", L"Each axis with its own notes");
    std::vector<float> values;
    CScatter scatter;
    // Values go in subset by subset, so all 24 temperatures come before the first humidity.
    for (int n = 0; n < 24; ++n) values.push_back(float(19 + 6 * std::sin((n - 8) / 3.8) + scatter.Next()));
    for (int n = 0; n < 24; ++n) values.push_back(float(70 - 18 * std::sin((n - 8) / 3.8) + 3 * scatter.Next()));
    SetData(hChart, {L"Temperature", L"Humidity"}, values);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {1, 1});
    Set(hChart, CQP_nMULTIAXESSTYLE, 1);
    Set(hChart, CQP_nGRIDLINECONTROL, 1);
    Set(hChart, CQP_nYAXISSCALECONTROL, 3);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 10);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, 32);
    Figures figures;
    figures.Between(10, 17.5, 18, 29, 48, Color(200, 120, 0));
    figures.Add(11.5, 26, 37, L"Windows open", Color(200, 120, 0));
    figures.Add(12, 55, 190, L"Watering", Color(30, 70, 170));
    figures.SetTo(hChart);
    // One axis for each entry, not for each call: Between has made three, and the two texts one
    // each. Only the last, "Watering" at a humidity of 55, belongs to the second axis. A figure
    // added above needs its number here at the same position.
    SetList<int>(hChart, CQP_naGRAPHANNOTATIONAXIS, {0, 0, 0, 0, 1});
    SetLines(hChart, false, {{15, L"Too cold", 1, Color(30, 70, 170)}, {80, L"|rToo damp", 1, Color(180, 40, 40)}});
    // In the same way 15 is read on the temperature axis and 80 on the humidity axis.
    SetList<int>(hChart, CQP_naHORZLINEANNOTATIONAXIS, {0, 1});
    SetLines(hChart, true, {{7, L"|tSunrise", 2, Color(120, 120, 120)}, {20, L"|tSunset", 2, Color(120, 120, 120)}});
}

// Constructing this object before main enters the charts, so nothing else has to name them. The
// two corner charts share one template and differ in the placement alone.
const Theme theme{
    {L"annotation-sales", CQO_GRAPH, Size, Sales},           {L"annotation-figures", CQO_GRAPH, Large, AllFigures},
    {L"annotation-sides", CQO_GRAPH, Size, Sides},           {L"annotation-crowd", CQO_GRAPH, Size, Crowd},
    {L"annotation-free-corner", CQO_GRAPH, Size, Corners<1>}, {L"annotation-own-corner", CQO_GRAPH, Size, Corners<5>},
    {L"annotation-line-types", CQO_GRAPH, Size, LineTypes},  {L"annotation-line-texts", CQO_GRAPH, Size, LineTexts},
    {L"annotation-line-texts-bars", CQO_GRAPH, Size, LineTextsBesideBars}, {L"annotation-stacked-axes", CQO_GRAPH, Size, StackedAxes},
    {L"annotation-axis-texts", CQO_GRAPH, Size, AxisTexts},
};

} // namespace
