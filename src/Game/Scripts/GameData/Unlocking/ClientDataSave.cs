using System.Text.Json;
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// One text that the server keeps for the client. A save that finds no connection is remembered, so that the older text of the next
/// login doesn't take anything back.
/// </summary>
internal sealed class ClientDataSave(ClientDataType type)
{
    /// <summary>There is newer state here than on the server.</summary>
    public bool IsUnsent { get; private set; }

    public void Forget() => IsUnsent = false;

    public void Send(object state)
    {
        IsUnsent = !NetworkSystem.IsOpen;
        if (IsUnsent) return;
        var message = new ClientDataUpdateReq { ClientData = { new ClientDataProtocol { DataType = type, Data = LoginService.ToJson(state) } } };
        NetworkSystem.SendCache(GameProtocolNumber.CmdClientDataUpdateReq, message);
    }

    /// <returns>None for an empty text, and for one that is damaged.</returns>
    public T? Read<T>(string text) where T : class
    {
        if (text.Length == 0) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text, LoginService.Json);
        }
        catch (JsonException exception)
        {
            Debug.LogError($"The saved {type} cannot be read: {exception.Message}");
            return null;
        }
    }
}
