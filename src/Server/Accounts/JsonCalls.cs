/*
 * Maps POST routes whose handlers return an Envelope, which is written back as JSON. The generic
 * overload reads the body into a record first and calls the handler only if that succeeds; the
 * other never looks at the body.
 */
using System.Text.Json;

namespace Zelk.Server.Accounts;

/// <summary>Serves calls that send a JSON record, or nothing, and get an <see cref="Envelope"/> back.</summary>
internal static class JsonCalls
{
    /// <summary>
    /// Used for reading and writing alike, so Msg travels as "msg"; names in a body must match that
    /// casing.
    /// </summary>
    public static readonly JsonSerializerOptions Format = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public static void Serve(this WebApplication app, string path, Func<Envelope> answer) =>
        app.MapPost(path, context => Write(context, answer()));

    /// <summary>A body that is no such record is refused.</summary>
    public static void Serve<T>(this WebApplication app, string path, Func<T, Envelope> answer) where T : class =>
        app.MapPost(path, async context => await Write(context, await Read<T>(context) is { } call ? answer(call) : Envelope.Refusal()));

    /// <summary>
    /// Null stands for an empty or malformed body and also for the JSON literal null. Only
    /// JsonException is caught, so an aborted request still throws.
    /// </summary>
    private static async Task<T?> Read<T>(HttpContext context) where T : class
    {
        try
        {
            return await JsonSerializer.DeserializeAsync<T>(context.Request.Body, Format, context.RequestAborted);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static Task Write(HttpContext context, Envelope envelope)
    {
        // Set before the body is written, because headers can't change once the response has
        // started.
        context.Response.ContentType = "application/json;charset=utf-8";
        return JsonSerializer.SerializeAsync(context.Response.Body, envelope, Format, context.RequestAborted);
    }
}
