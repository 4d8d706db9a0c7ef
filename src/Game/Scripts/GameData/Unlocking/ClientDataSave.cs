using System.Text.Json;
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// One text that the server keeps for the client. A save that finds no connection is remembered, so that the older text of the next
/// login doesn't take anything back.
/// </summary>
internal sealed class ClientDataSave(ClientDataType type)
{
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    /// <summary>There is newer state here than on the server.</summary>
    public bool IsUnsent { get; private set; }

    public void Forget() => IsUnsent = false;

    public void Send<T>(T state)
    {
        IsUnsent = !NetworkSystem.IsOpen;
        if (IsUnsent) return;
        var message = new ClientDataUpdateReq { ClientData = { new ClientDataProtocol { DataType = type, Data = JsonSerializer.Serialize(state, Json) } } };
        NetworkSystem.SendCache(GameProtocolNumber.CmdClientDataUpdateReq, message);
    }

    /// <returns>None for an empty text, and for one that is damaged.</returns>
    public T? Read<T>(string text) where T : class
    {
        if (text.Length == 0) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text, Json);
        }
        catch (JsonException exception)
        {
            Debug.LogError($"The saved {type} cannot be read: {exception.Message}");
            return null;
        }
    }
}
