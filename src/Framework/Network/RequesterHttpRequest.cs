/*
 * Makes the answer to a web request from the reply's status and text, or from the exception that
 * ended it.
 */
using System.Net;

namespace GameFramework;

/// <inheritdoc cref="RequestTool.HttpRequest"/>
internal sealed class RequesterHttpRequest : IRequester
{
    /// <summary>
    /// Even a 204 fails here, and bytes stays null on success too.
    /// </summary>
    public async Task<ResponseData> HandleRequestFinish(HttpResponseMessage response) => response.StatusCode == HttpStatusCode.OK
        ? new ResponseData { succeed = true, text = await response.Content.ReadAsStringAsync() }
        : new ResponseData { text = $"请求发送失败！StatusCode: {response.StatusCode} StatusDescription: {response.ReasonPhrase}" };

    public ResponseData HandleRequestException(Exception error) => new() { text = error.Message };
}
