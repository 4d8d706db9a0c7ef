using Google.Protobuf;

namespace Com.Zelk.Protocol;

// Messages go into logs by their ToString, so those that carry credentials leave them out there.

public sealed partial class LoginReq : ICustomDiagnosticMessage
{
    string ICustomDiagnosticMessage.ToDiagnosticString() => Credentials.LeftOut(this);
}

public sealed partial class LoginResp : ICustomDiagnosticMessage
{
    string ICustomDiagnosticMessage.ToDiagnosticString() => Credentials.LeftOut(this);
}

public sealed partial class CreateRoleReq : ICustomDiagnosticMessage
{
    string ICustomDiagnosticMessage.ToDiagnosticString() => Credentials.LeftOut(this);
}

public sealed partial class CreateRoleResp : ICustomDiagnosticMessage
{
    string ICustomDiagnosticMessage.ToDiagnosticString() => Credentials.LeftOut(this);
}

/// <summary>The fields that no log may show. A guest signs in by nothing but the user id, which the device id tells.</summary>
internal static class Credentials
{
    public static readonly string[] Fields = ["token", "password", "rechargeToken", "userid", "deviceId"];

    /// <summary>The text of a message without its credentials.</summary>
    public static string LeftOut<T>(T message) where T : IMessage<T>
    {
        var copy = message.Clone();
        foreach (var name in Fields)
            copy.Descriptor.FindFieldByName(name)?.Accessor.Clear(copy);
        return JsonFormatter.Default.Format(copy);
    }
}
