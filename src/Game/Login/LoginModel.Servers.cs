/*
 * Fetches the server list, sorts it into groups, selects a server and leads on to the game server
 * or to the player's choice. GetServerList is the step of the sign-in that reports failures and
 * offers another try; GetServerListBehind reads the same list quietly for somebody already on the
 * way in. Both go through ReadServerList, which rebuilds the shared groups and the selection.
 * EnterSelectedServer then takes the ids from that selection before it connects.
 */
namespace GameFramework;

public static partial class LoginModel
{
    /// <summary>
    /// The id under which the recommended servers are gathered; GroupOf would find this group by it
    /// too.
    /// </summary>
    private const int RecommendedGroup = -1;
    private const string ServerListService = "account/server_account_info";

    private static readonly List<ServerGroupData> groupDataList = [];
    private static readonly List<ServerGroupData> myGroupDataList = [];

    public static event Action? Event_OnGetServerList;

    /// <summary>There is news for players who come back.</summary>
    public static event Action? Event_OnGetAnnouncement;

    /// <summary>All servers in their groups, the recommended ones first.</summary>
    public static IReadOnlyList<ServerGroupData> GroupDataList => groupDataList;

    /// <summary>The servers on which the account has a role.</summary>
    public static IReadOnlyList<ServerGroupData> MyGroupDataList => myGroupDataList;

    public static ServerGroupData? SelectedGroupData { get; set; }

    public static ServerData? SelectedServerData { get; set; }

    // On any other the player would begin anew. Who tries again without a role has nothing to lose.
    private static bool IsOwnServerMissing =>
        !HasEnteredLobby && (!IsReconnecting || UserInfoModel.RoleID > 0)
        && LocalSaveSystem.LoadLastLoginServerID() is > 0 and var last && SelectedServerData?.serverInfoVo?.serverId != last;

    /// <summary>
    /// Built anew at each read, so a repeated request carries the current platformUID.
    /// </summary>
    private static ServerListReqData ServerListRequest => new() { userId = platformUID, platForm = AccountPlatform.ToString() };

    /// <summary>Goes to the server the player has chosen.</summary>
    public static void EnterSelectedServer()
    {
        if (SelectedServerData?.serverInfoVo is not { } server) return;
        // A server without a role of one's own makes a new one.
        UserInfoModel.SetID(SelectedServerData.userInfoVo?.uuid ?? UUID, SelectedServerData.userInfoVo?.roleId ?? 0);
        // Comes after SetID: the sign-in sends these ids, and ForgetLastPlayer carries them over
        // when it clears the account.
        EnterGameServer(server);
    }

    /// <returns>A server of the list, or the one that is played on; none of another number.</returns>
    public static ServerInfoData? GetServerInfo(int serverID) =>
        groupDataList.SelectMany(static group => group.serverList).Append(SelectedServerData).FirstOrDefault(server => server?.serverInfoVo?.serverId == serverID)?.serverInfoVo;

    private static void GetAnnouncement()
    {
        Logger.I("获取公告");
        // Remembers the run in which the request began; the condition handed over below stops
        // holding once run has changed.
        var started = run;
        var request = new AnnouncementRequestData { announcementType = 1, language = SettingModel.CurrentLanguage?.name ?? "" };
        LoginService.PostUntilAnswered<AnnouncementResponseData>("login/announcement", request, response =>
        {
            if (!response.IsSucceed) return;
            // Clears the old news first, so a successful answer without data leaves none. A failed
            // answer has returned above and leaves the old news alone.
            AnnouncementModel.Initialize();
            if (response.data != null) AnnouncementModel.UpdateAnnouncement(response.data);
            if (AnnouncementModel.HasAnnouncement(AnnouncementModel.News) && !IsReconnecting) Event_OnGetAnnouncement.Raise();
        }, () => started == run);
    }

    private static void GetServerList()
    {
        Logger.I("获取服务器列表");
        Event_StepChanged.Raise(1900004);
        Ask<ServerListReponseData>(ServerListService, ServerListRequest, 1010072, GetServerList, response =>
        {
            // An empty list passes here. It is caught below, where no server could be selected,
            // and gets a text of its own.
            if (response is not { IsSucceed: true, data.accountAndServerInfoOutputVoList: { } servers })
            {
                Tell(1010072, GetServerList);
                return;
            }
            ReadServerList(servers);
            if (SelectedServerData == null)
            {
                Tell(1900037, GetServerList);
                return;
            }
            // ReadServerList selects the last server if it is listed, so another selection means
            // it is absent: with 12 played last and only 10 and 11 listed, the player is asked.
            if (IsOwnServerMissing) Tell(TextSystem.GetText(1900042), GetServerList, 1900043, OfferOthers);
            else UseServerList();
        }, isPatient: true);
    }

    private static void OfferOthers()
    {
        // Must come before UseServerList, which would otherwise enter the selected server at once
        // instead of leaving the choice to the player.
        IsReconnecting = false;
        Hide<ReconnectUI>();
        UseServerList();
    }

    private static void UseServerList()
    {
        // Listeners hear of the list before a reconnect goes on into the server.
        Event_OnGetServerList.Raise();
        GetAnnouncement();
        if (IsReconnecting) EnterSelectedServer();
        else StopWaiting();
    }

    // Who is on the way in already needs the list later.
    private static void GetServerListBehind()
    {
        var started = run;
        LoginService.PostUntilAnswered<ServerListReponseData>(ServerListService, ServerListRequest, response =>
        {
            // An empty list is dropped as well, so that it does not wipe the groups already known.
            // Nothing is said to the player.
            if (response is not { IsSucceed: true, data.accountAndServerInfoOutputVoList: { Count: > 0 } servers }) return;
            ReadServerList(servers);
            Event_OnGetServerList.Raise();
            GetAnnouncement();
        }, () => started == run);
    }

    private static void ReadServerList(List<ServerData> servers)
    {
        // Taken before the selection is cleared. It is put back at the end only if the new list
        // leads to another server; with the same id, the newly read entry stays.
        var own = HasEnteredLobby || !NetworkSystem.IsClosed ? SelectedServerData : null;
        (SelectedServerData, SelectedGroupData) = (null, null);
        var recommended = new ServerGroupData { groupId = RecommendedGroup, isRecommend = true };
        groupDataList.Clear();
        myGroupDataList.Clear();
        // Added before any server is read, and even if it stays empty, so that it is first.
        groupDataList.Add(recommended);
        foreach (var server in servers)
        {
            // Entries without server info are skipped, which is why the search below can rely on
            // it.
            if (server.serverInfoVo is not { } info) continue;
            if (info.newServer)
            {
                // The first recommended server becomes the selection; a further one is logged and
                // still listed.
                if (recommended.serverList.Count > 0) Logger.E("存在第二个推荐服务器");
                else (SelectedServerData, SelectedGroupData) = (server, recommended);
                recommended.serverList.Add(server);
            }
            // A recommended server is listed a second time, in its own group.
            GroupOf(groupDataList, info.groupId).serverList.Add(server);
            if (server.userInfoVo != null) GroupOf(myGroupDataList, info.groupId).serverList.Add(server);
        }
        // The server played last outranks the recommended one. The search runs on after a match:
        // if 12 is recommended and also in group 2, group 2 ends up selected.
        if (LocalSaveSystem.LoadLastLoginServerID() is > 0 and var last)
            foreach (var group in groupDataList)
                foreach (var server in group.serverList)
                    if (server.serverInfoVo!.serverId == last)
                        (SelectedServerData, SelectedGroupData) = (server, group);
        // With neither a last nor a recommended server, the first server of the first group that
        // has any is taken; if there is none, the selection stays null.
        if (SelectedServerData == null && groupDataList.Find(static group => group.serverList.Count > 0) is { } open)
            (SelectedServerData, SelectedGroupData) = (open.serverList[0], open);
        // A server that is being mended may be missing here. Its players stay with it.
        if (own != null && SelectedServerData?.serverInfoVo?.serverId != own.serverInfoVo?.serverId) SelectedServerData = own;
    }

    /// <summary>
    /// Makes the group at its first server, so groups stand in the order in which the list first
    /// names them.
    /// </summary>
    private static ServerGroupData GroupOf(List<ServerGroupData> groups, int id)
    {
        if (groups.Find(group => group.groupId == id) is { } known) return known;
        var made = new ServerGroupData { groupId = id };
        groups.Add(made);
        return made;
    }
}
