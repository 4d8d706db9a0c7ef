namespace Zelk.Server.Features;

/// <summary>
/// Marks the public static method of a <see cref="Feature"/> that unpacks what other players send: it takes the receiver, whose
/// turn it is, and the message that was sent.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ReceivesAttribute : Attribute;
