using System.Text.Json;

namespace GameFramework;

/// <summary>Talks to the login service: JSON there, JSON back.</summary>
public static class LoginService
{
    private const float SecondsBeforeRefusal = 4;

    private static readonly Debug logger = new("LoginService");

    public static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    static LoginService() => Statics.Register(typeof(LoginService), () => Address = DefaultAddress);

    /// <summary>
    /// The service's scheme, host and port. The variable ZELK_SERVER names another one; the local server, which the game starts itself,
    /// is the default.
    /// </summary>
    public static string Address { get; set; } = DefaultAddress;

    /// <summary>Whether a server other than the game's own was chosen.</summary>
    public static bool IsConfigured => Environment.GetEnvironmentVariable("ZELK_SERVER") is { Length: > 0 };

    private static string DefaultAddress => IsConfigured ? Environment.GetEnvironmentVariable("ZELK_SERVER")!.TrimEnd('/') : "http://127.0.0.1:8079";

    public static string GetServerURL(string service) => $"{Address}/kesmirot/{service}";

    /// <param name="ip">An address, with or without a scheme.</param>
    /// <param name="port">Of the service there.</param>
    public static string AddressOf(string ip, int port) => ip.Contains("://") ? $"{ip}:{port}" : $"http://{(ip.Contains(':') ? $"[{ip}]" : ip)}:{port}";

    public static void UseJsonHeaders()
    {
        WebRequestUtil.SetBasicHeader("Content-Type", "application/json;charset=utf-8");
        WebRequestUtil.SetBasicHeader("Accept", "application/json;charset=utf-8");
    }

    /// <param name="service">The path below the service's address.</param>
    /// <param name="request">None sends an empty body.</param>
    /// <param name="callback">Gets none when there was no answer that could be read.</param>
    public static void Post<T>(string service, object? request, Action<HTTPResponseData<T>?> callback) => PostTo(GetServerURL(service), request, callback);

    /// <summary>As <see cref="Post{T}"/>, to a service with another address that speaks the same way.</summary>
    public static void PostTo<T>(string address, object? request, Action<HTTPResponseData<T>?> callback, bool isQuiet = false) =>
        WebRequestUtil.Post(address, request == null ? "" : ToJson(request), response => callback(response.succeed ? Read<T>(response.text) : null), isQuiet);

    /// <summary>
    /// As <see cref="Post{T}"/>, but raises no veil, and asks again after a growing while until there is an answer; a refusal counts from the
    /// third time.
    /// </summary>
    public static void PostUntilAnswered<T>(string service, object? request, Action<HTTPResponseData<T>> callback, Func<bool> isStillWanted) =>
        Ask(service, request, callback, isStillWanted, 1);

    private static void Ask<T>(string service, object? request, Action<HTTPResponseData<T>> callback, Func<bool> isStillWanted, float seconds) =>
        PostTo<T>(GetServerURL(service), request, response =>
        {
            if (!isStillWanted()) return;
            if (response is { IsSucceed: true } || (response != null && seconds >= SecondsBeforeRefusal))
            {
                callback(response);
                return;
            }
            Again().Forget();

            async Task Again()
            {
                await Wait.UnscaledSeconds(seconds);
                if (isStillWanted()) Ask(service, request, callback, isStillWanted, Math.Min(10, seconds * 2));
            }
        }, isQuiet: true);

    public static string ToJson(object value) => JsonSerializer.Serialize(value, value.GetType(), Json);

    public static HTTPResponseData<T>? Read<T>(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<HTTPResponseData<T>>(text, Json);
        }
        catch (JsonException exception)
        {
            logger.E("The service's answer can't be read: " + exception.Message);
            return null;
        }
    }
}
