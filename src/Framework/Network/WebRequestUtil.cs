using System.Text;

namespace GameFramework;

/// <summary>
/// Requests to web services. Every request ends in one answer on the main thread, in a later frame, and in
/// <see cref="OnAfterReceived"/> after it, whatever happened. Bodies are never logged.
/// </summary>
public static class WebRequestUtil
{
    private static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(30) };
    private static readonly Dictionary<string, string> basicHeader = [];
    private static readonly Debug logger = new("WebRequestUtil");

    // Those that the program still knows of: it may begin anew before an answer comes.
    private static readonly HashSet<object> waiting = [];

    private static IRequester requester = new RequesterEngineRequest();

    static WebRequestUtil() => Statics.Register(typeof(WebRequestUtil), static () =>
    {
        basicHeader.Clear();
        requester = new RequesterEngineRequest();
        waiting.Clear();
    });

    public static event Action? OnBeforeSend;

    public static event Action? OnAfterReceived;

    /// <summary>How many answers are still to come.</summary>
    internal static int Waiting => waiting.Count;

    public static void ChangeRequestTool(RequestTool tool)
    {
        switch (tool)
        {
            case RequestTool.EngineRequest:
                requester = new RequesterEngineRequest();
                break;
            case RequestTool.HttpRequest:
                requester = new RequesterHttpRequest();
                break;
            default:
                logger.E("未处理的RequestTool: " + tool);
                break;
        }
    }

    /// <summary>A header that goes with every request from now on.</summary>
    public static void SetBasicHeader(string key, string value) => basicHeader[key] = value;

    /// <param name="url">The address.</param>
    /// <param name="text">The body.</param>
    /// <param name="callback">Takes the answer.</param>
    /// <param name="isQuiet">No player waits for it: the events don't come.</param>
    public static void Post(string url, string text, RequestCallback? callback, bool isQuiet = false) =>
        Post(url, Encoding.UTF8.GetBytes(text), null, callback, isQuiet);

    public static void Post(string url, string text, IReadOnlyDictionary<string, string>? headerDic, RequestCallback? callback) =>
        Post(url, Encoding.UTF8.GetBytes(text), headerDic, callback);

    public static void Post(string url, byte[] bytes, RequestCallback? callback) => Post(url, bytes, null, callback);

    public static void Post(string url, byte[] bytes, IReadOnlyDictionary<string, string>? headerDic, RequestCallback? callback, bool isQuiet = false)
    {
        logger.I("Post: " + url);
        Send(url, HttpMethod.Post, bytes, headerDic, callback, isQuiet).Forget();
    }

    /// <param name="url">The address without a query.</param>
    /// <param name="param">Appended as the query, encoded.</param>
    /// <param name="callback">Takes the answer.</param>
    public static void Get(string url, IReadOnlyList<KeyValuePair<string, object?>>? param, RequestCallback? callback)
    {
        if (param is { Count: > 0 })
            url += "?" + string.Join('&', param.Select(pair => Uri.EscapeDataString(pair.Key) + "=" + Uri.EscapeDataString(pair.Value?.ToString() ?? "")));
        logger.I("Get: " + url);
        Send(url, HttpMethod.Get, null, null, callback, isQuiet: false).Forget();
    }

    private static async Task Send(string url, HttpMethod method, byte[]? body, IReadOnlyDictionary<string, string>? headers,
        RequestCallback? callback, bool isQuiet)
    {
        if (!isQuiet) OnBeforeSend.Raise();
        var call = new object();
        waiting.Add(call);
        ResponseData answer;
        try
        {
            using var request = new HttpRequestMessage(method, url);
            if (body != null) request.Content = new ByteArrayContent(body);
            foreach (var (name, value) in basicHeader)
                if (headers?.ContainsKey(name) != true)
                    AddHeader(request, name, value);
            foreach (var (name, value) in headers ?? new Dictionary<string, string>())
                AddHeader(request, name, value);
            using var response = await Client.SendAsync(request);
            answer = await requester.HandleRequestFinish(response);
        }
        catch (Exception exception) when (exception is HttpRequestException or UriFormatException or InvalidOperationException
                                              or FormatException or IOException or TaskCanceledException or NotSupportedException)
        {
            answer = requester.HandleRequestException(exception);
        }
        // Also a request that failed at once answers in a later frame.
        await Wait.NextFrame();
        waiting.Remove(call);
        if (answer.succeed) logger.I("收到回复: " + url);
        else logger.E($"收到回复: {url} 参数: {answer.text}");
        try
        {
            callback?.Invoke(answer);
        }
        finally
        {
            if (!isQuiet) OnAfterReceived.Raise();
        }
    }

    private static void AddHeader(HttpRequestMessage request, string name, string value)
    {
        if (!request.Headers.TryAddWithoutValidation(name, value))
            request.Content?.Headers.TryAddWithoutValidation(name, value);
    }
}
