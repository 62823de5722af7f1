#pragma once

#include <winsock2.h>

#include <span>
#include <string>
#include <thread>
#include <vector>

// Serves some bytes once, with a pause in the middle.
class WebServer {
public:
    template <class Byte> explicit WebServer(const std::vector<Byte>& bytes) : m_bytes(bytes.begin(), bytes.end())
    {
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
        const std::string head = "HTTP/1.0 200 OK\r\nContent-Length: " + std::to_string(m_bytes.size()) + "\r\n\r\n";
        send(client, head.data(), int(head.size()), 0);
        const int half = int(m_bytes.size()) / 2;
        send(client, m_bytes.data(), half, 0);
        Sleep(50);
        send(client, m_bytes.data() + half, int(m_bytes.size()) - half, 0);
        closesocket(client);
    }

    std::vector<char> m_bytes;
    std::wstring m_strAddress;
    SOCKET m_listener;
    std::thread m_thread;
};
