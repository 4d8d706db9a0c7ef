/*
 * Fills two lists from LoginModel and writes the player's choice back there. The two toggles
 * decide which groups are listed, the chosen group decides which servers are, and a tap on a
 * server stores it and closes the screen. The selected group lives in LoginModel, and the row
 * callbacks read it there, so it has to be set before either list is refreshed.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Lets the player choose a game server: groups on one side, the servers of the chosen one on the other.</summary>
public sealed class ServerChooseUI : BaseUI
{
    private Label currentServerNameText = null!;
    private ListView serverSectionListView = null!;
    private ListView serverListView = null!;
    private Button closeButton = null!;
    private ToggleButton myServerButton = null!;
    private ToggleButton allServerButton = null!;

    /// <summary>
    /// Worked out anew at each use, so row indexes fit only after a Refresh that follows a change
    /// of toggle.
    /// </summary>
    private IReadOnlyList<ServerGroupData> Groups => myServerButton.IsOn ? LoginModel.MyGroupDataList : LoginModel.GroupDataList;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        myServerButton.onValueChanged.AddListener(ShowFirstGroup);
        allServerButton.onValueChanged.AddListener(ShowFirstGroup);
        // Subscribed when a row is created, not when it is refreshed; otherwise a row refreshed
        // three times would report one tap three times.
        serverSectionListView.Event_OnCreateScrollViewItem += row => row.GetComponent<ServerSectionItem>()!.Event_OnClick += SelectGroup;
        serverSectionListView.Event_OnRefreshScrollViewItem += (row, index) =>
            row.GetComponent<ServerSectionItem>()!.Show(Groups[index], Groups[index] == LoginModel.SelectedGroupData);
        serverListView.Event_OnCreateScrollViewItem += row => row.GetComponent<ServerItem>()!.Event_OnClick += SelectServer;
        serverListView.Event_OnRefreshScrollViewItem += static (row, index) =>
            row.GetComponent<ServerItem>()!.Show(LoginModel.SelectedGroupData!.serverList[index]);
    }

    public override void OnShow()
    {
        currentServerNameText.Text = LoginModel.SelectedServerData?.serverInfoVo?.serverName ?? "";
        // If the player has no servers of their own, the other toggle is turned on and its
        // listener is left to fill the lists.
        if (myServerButton.IsOn && LoginModel.MyGroupDataList.Count == 0) allServerButton.IsOn = true;
        else ShowFirstGroup(true);
    }

    private void ShowFirstGroup(bool isOn)
    {
        // Both toggles share this listener; the call from the one going off is ignored, so a
        // switch fills the lists once.
        if (!isOn) return;
        LoginModel.SelectedGroupData = Groups.FirstOrDefault();
        serverSectionListView.Refresh(Groups.Count, true);
        RefreshServers();
    }

    private void SelectGroup(ServerGroupData group)
    {
        LoginModel.SelectedGroupData = group;
        // Also the one that was tapped again stays lit.
        serverSectionListView.Refresh(Groups.Count);
        RefreshServers();
    }

    /// <summary>
    /// Without a group there are 0 rows, which is what lets the row callback rely on
    /// SelectedGroupData being set.
    /// </summary>
    private void RefreshServers() => serverListView.Refresh(LoginModel.SelectedGroupData?.serverList.Count ?? 0, true);

    private void SelectServer(ServerData server)
    {
        LoginModel.SelectedServerData = server;
        Close();
    }
}
