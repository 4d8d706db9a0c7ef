using Com.Zelk.Protocol;

namespace Zelk.Server.Features;

/// <summary>Marks the method of a <see cref="Feature"/> that answers a request.</summary>
/// <param name="request">The request's number.</param>
/// <param name="module">What must be open for the player, or the request is refused.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class AnswersAttribute(GameProtocolNumber request, ModuleName module = ModuleName.None) : Attribute
{
    public GameProtocolNumber Request => request;

    public ModuleName Module => module;

    /// <summary>Clients ask for it anew at each login, or every few seconds: nobody comes back for an old answer.</summary>
    public bool IsAskedAnew { get; init; }
}
