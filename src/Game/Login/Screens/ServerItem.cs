/*
 * Shows one server as a list row and reports taps on it. Show stores the server and redraws the
 * row, and the tap listener, added once in OnCreated, reads the stored server at the time of the
 * tap, so a row filled again reports what it shows now.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A server in the list; one where the player has a role looks different.</summary>
public sealed class ServerItem : ListViewItem
{
    private Button itemButton = null!;
    private SceneObject normalBG = null!;
    private SceneObject myServerBG = null!;
    private Label normalServerNameText = null!;
    private Label myServerNameText = null!;
    private SceneObject hasRoleTip = null!;
    private SceneObject newServerTip = null!;
    private ServerData? data;

    public event Action<ServerData>? Event_OnClick;

    /// <summary>A mark for each state a server can be in.</summary>
    [Authored] public List<SceneObject> statusImages = [];

    public void Show(ServerData server)
    {
        data = server;
        var hasRole = server.userInfoVo != null;
        // The server must carry its serverInfoVo; only userInfoVo may be missing, which means no
        // role there.
        normalServerNameText.Text = myServerNameText.Text = server.serverInfoVo!.serverName;
        hasRoleTip.SetActive(hasRole);
        myServerBG.SetActive(hasRole);
        normalBG.SetActive(!hasRole);
        newServerTip.SetActive(server.serverInfoVo.newServer);
        // The marks must be listed in the order of the state's numbers: state 2 lights the third,
        // and a number past the list lights none.
        for (var i = 0; i < statusImages.Count; i++)
            statusImages[i].SetActive(i == (int)server.serverInfoVo.serverState);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        itemButton.OnClick.AddListener(() =>
        {
            if (data != null) Event_OnClick.Raise(data);
        });
    }
}
