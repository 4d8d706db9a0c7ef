/*
 * Makes the answer to a web request from its reply, body read once and kept raw and as text, or
 * from its exception.
 */
using System.Text;

namespace GameFramework;

/// <inheritdoc cref="RequestTool.EngineRequest"/>
internal sealed class RequesterEngineRequest : IRequester
{
    public async Task<ResponseData> HandleRequestFinish(HttpResponseMessage response)
    {
        // Statuses 200 to 299 pass, so a 204 succeeds with empty bytes.
        if (!response.IsSuccessStatusCode)
            return new ResponseData { text = $"请求发送成功，但返回失败！Result: ProtocolError Error: {(int)response.StatusCode} {response.ReasonPhrase}" };
        var bytes = await response.Content.ReadAsByteArrayAsync();
        // Decoded as UTF-8 whatever charset the reply names.
        return new ResponseData { succeed = true, bytes = bytes, text = Encoding.UTF8.GetString(bytes) };
    }

    public ResponseData HandleRequestException(Exception error) => new() { text = "请求发送失败！Error: " + error.Message };
}
