#pragma once

#include <winsock2.h>

#include <algorithm>
#include <atomic>
#include <string>
#include <thread>
#include <vector>

// Serves some bytes once, in pieces with pauses between them: at first in halves.
class WebServer {
public:
    struct Pace {
        std::size_t nPiece = SIZE_MAX; // bytes; 0 keeps silent
        int nPause = 50;               // milliseconds
    };

    template <class Byte> explicit WebServer(const std::vector<Byte>& bytes) : WebServer(bytes, {}) {}
    template <class Byte> WebServer(const std::vector<Byte>& bytes, Pace pace) : m_pace(pace)
    {
        const std::string head = "HTTP/1.0 200 OK\r\nContent-Length: " + std::to_string(bytes.size()) + "\r\n\r\n";
        m_answer.assign(head.begin(), head.end());
        m_answer.insert(m_answer.end(), bytes.begin(), bytes.end());
        m_pace.nPiece = std::min(m_pace.nPiece, (m_answer.size() + 1) / 2);

        WSADATA data;
        WSAStartup(MAKEWORD(2, 2), &data);
        m_listener = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        int size = sizeof address;
        bind(m_listener, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &size);
        listen(m_listener, 1);
        m_strAddress = L"HTTP://127.0.0.1:" + std::to_wstring(ntohs(address.sin_port)) + L"/file";
        m_thread = std::thread([this] { Serve(); });
    }
    ~WebServer()
    {
        m_bEnd = true;
        m_thread.join();
        closesocket(m_listener);
        WSACleanup();
    }
    WebServer(const WebServer&) = delete;
    WebServer& operator=(const WebServer&) = delete;

    const wchar_t* GetAddress() const { return m_strAddress.c_str(); }

private:
    void Serve()
    {
        const SOCKET client = accept(m_listener, nullptr, nullptr);
        char request[2000];
        recv(client, request, sizeof request, 0);
        for (std::size_t at = 0; at < m_answer.size() && !m_bEnd; at += m_pace.nPiece) {
            if (send(client, &m_answer[at], int(std::min(m_pace.nPiece, m_answer.size() - at)), 0) < 0) break;
            for (int waited = 0; waited < m_pace.nPause && !m_bEnd; waited += 10) Sleep(10);
        }
        closesocket(client);
    }

    Pace m_pace;
    std::vector<char> m_answer;
    std::atomic<bool> m_bEnd = false;
    std::wstring m_strAddress;
    SOCKET m_listener;
    std::thread m_thread;
};
