using Com.Zelk.Protocol;

namespace Zelk.Server.Features;

/// <summary>Marks the method of a <see cref="Feature"/> that answers a request.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class AnswersAttribute(GameProtocolNumber request) : Attribute
{
    public GameProtocolNumber Request => request;
}
