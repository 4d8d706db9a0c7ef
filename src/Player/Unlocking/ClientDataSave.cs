using System.Text.Json;
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// One text that the server keeps for the client. Until the server has confirmed a save, the older text of the next login must not take
/// anything back.
/// </summary>
internal sealed class ClientDataSave(ClientDataType type)
{
    private int last;

    /// <summary>There is newer state here than the server is known to have.</summary>
    public bool IsUnconfirmed { get; private set; }

    public void Forget()
    {
        last++;
        IsUnconfirmed = false;
    }

    public void Send(object state)
    {
        IsUnconfirmed = true;
        var save = ++last;
        if (!NetworkSystem.IsOpen) return;
        var message = new ClientDataUpdateReq { ClientData = { new ClientDataProtocol { DataType = type, Data = LoginService.ToJson(state) } } };
        NetworkSystem.SendCache(message, data =>
        {
            if (save == last && data.isSucceed) IsUnconfirmed = false;
        });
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
