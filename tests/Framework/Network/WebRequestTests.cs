/*
 * Sends real requests to a tiny server on the loopback address and checks the order of the
 * callbacks and the content of the answer. The server runs on a task of its own and serves a
 * single connection, while the test steps the engine until three events have been logged. Each row
 * pairs a request tool and a status line with the expected outcome.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using GameFramework;

namespace Zelk.Framework.Tests.Network;

public sealed class WebRequestTests : GameTest
{
    /// <summary>
    /// Port 0 lets the system choose a free one, so the endpoint is read only after Start.
    /// </summary>
    private readonly TcpListener server = new(IPAddress.Loopback, 0);

    [Theory]
    [InlineData(RequestTool.EngineRequest, "200 OK", true, 2)]
    [InlineData(RequestTool.EngineRequest, "201 Created", true, 2)]
    [InlineData(RequestTool.EngineRequest, "500 Broken", false, null)]
    [InlineData(RequestTool.HttpRequest, "200 OK", true, null)]
    [InlineData(RequestTool.HttpRequest, "201 Created", false, null)]
    [InlineData((RequestTool)2, "201 Created", true, 2)]
    public void Every_request_is_answered_once_and_then_ended(RequestTool tool, string status, bool succeeds, int? bytes)
    {
        server.Start();
        Task.Run(() => Answer(status));
        var log = new List<string>();
        ResponseData? answer = null;
        WebRequestUtil.OnBeforeSend += () => log.Add("sent");
        WebRequestUtil.OnAfterReceived += () => log.Add("ended");
        WebRequestUtil.ChangeRequestTool(tool);
        WebRequestUtil.Get($"http://{server.LocalEndpoint}/", null, response =>
        {
            answer = response;
            log.Add("answered");
        });
        // Gives up after 10,000 turns, so a missing callback ends in a failed comparison rather
        // than a hang.
        for (var waited = 0; log.Count < 3 && waited < 10_000; waited++)
        {
            Engine.Step(0.005f);
            Thread.Sleep(1);
        }
        Assert.Equal(["sent", "answered", "ended"], log);
        Assert.Equal((succeeds, bytes), (answer!.succeed, answer.bytes?.Length));
    }

    protected override void Close() => server.Dispose();

    private async Task Answer(string status)
    {
        using var client = await server.AcceptTcpClientAsync();
        await using var stream = client.GetStream();
        using var reader = new StreamReader(stream);
        // The empty line ends the request's head; a GET has nothing after it to read.
        while (await reader.ReadLineAsync() is { Length: > 0 }) { }
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: 2\r\nConnection: close\r\n\r\nhi"));
    }
}
