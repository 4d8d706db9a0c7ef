/*
 * Answers what a client asks before it enters the game. Serve ties each path to a private handler,
 * which returns an Envelope, or Envelope.Refusal for input it can't accept. AccountBook finds
 * accounts, checks passwords and issues tokens, while RoleBook is asked only for the role shown in
 * the server list.
 */
using Zelk.Server.Features.Profile;
using Zelk.Server.Players;

namespace Zelk.Server.Accounts;

/// <summary>What a client asks before it plays: versions, a token, news and the way to the game server.</summary>
internal sealed class LoginService(AccountBook accounts, RoleBook roles, LocalServerOptions options, Func<Uri> address)
{
    public const int ServerId = 1;

    private const int Normal = 1;
    private const int UpdateNews = 1;
    /// <summary>
    /// Bounds the platform text of a binding as well as the user id.
    /// </summary>
    private const int LongestUserId = 256;

    private readonly NewsFile news = new(options.DataFolder, options.Log);

    /// <summary>
    /// Built anew at each use, so a reply carries what address() gives at that moment.
    /// </summary>
    private ServerInfo Server =>
        new(GroupId: 1, address().Host, address().Port, ServerId, options.ServerName, Normal, Normal, NewServer: true);

    public void Serve(WebApplication app)
    {
        const string root = "/kesmirot/";
        app.Serve(root + "login/examine/check", Examine);
        app.Serve<PlatformSignIn>(root + "login/get_token", SignIn);
        app.Serve<PasswordSignIn>(root + "login/get_token_by_password", SignIn);
        app.Serve<AnnouncementCall>(root + "login/announcement", Announce);
        app.Serve<ServerListCall>(root + "account/server_account_info", ListServers);
        app.Serve(root + "account/recharge_server_info", ShowOrderService);
        app.Serve<BindCall>(root + "account/bind", Bind);
    }

    // No list at all leaves the client's bundles alone; an empty one would delete them.
    private Envelope Examine() => Envelope.Of(new ExamineData(
        options.BundleFolder == null ? null : [new HotPatchData(options.AppVersion, new Uri(address(), Files.FileService.Root).ToString())],
        options.MinVersion, options.ReviewVersion, options.UpdateUrl));

    /// <summary>
    /// An id that is not known yet gets an account at once, and isNew tells the client so.
    /// </summary>
    private Envelope SignIn(PlatformSignIn call)
    {
        if (!IsUserId(call.UserId))
            return Envelope.Refusal();
        var (uuid, isNew) = accounts.FindOrCreate(call.UserId!);
        return Envelope.Of(new SignedIn(uuid, accounts.IssueToken(uuid), isNew, Server));
    }

    /// <summary>
    /// A number that can't be parsed and a wrong password get the same refusal, so the reply
    /// doesn't tell which it was.
    /// </summary>
    private Envelope SignIn(PasswordSignIn call) =>
        long.TryParse(call.Uuid, out var uuid) && accounts.IsPassword(uuid, call.Password)
            ? Envelope.Of(new SignedIn(uuid, accounts.IssueToken(uuid), NewAccount: false, Server))
            : Envelope.Refusal();

    /// <summary>
    /// Another type, or no news, is not refused: the envelope then carries null.
    /// </summary>
    private Envelope Announce(AnnouncementCall call) =>
        Envelope.Of(call.AnnouncementType == UpdateNews && news.Read(call.Language) is { } text
            ? new AnnouncementData(UpdateNews, text.Title, text.Content)
            : null);

    private Envelope ShowOrderService() =>
        Envelope.Of(new RechargeServerData(address().Host, address().Port, ServerId, Normal));

    /// <summary>
    /// Looks up without creating. The role stays null if the account, its role or its profile is
    /// missing.
    /// </summary>
    private Envelope ListServers(ServerListCall call)
    {
        var role = accounts.Find(call.UserId) is > 0 and var uuid && roles.OfAccount(uuid)?.Look<ProfileState>().Profile is { } profile
            ? new RoleInfo(uuid, profile.RoleId, profile.Level, profile.HeadId, profile.Name, ServerId, options.ServerName)
            : null;
        return Envelope.Of(new ServerListData([new ServerData(Server, role)]));
    }

    /// <summary>
    /// The checks stop at the first failure, so no password is compared for the 0 that a failed
    /// parse leaves in uuid.
    /// </summary>
    private Envelope Bind(BindCall call)
    {
        if (!long.TryParse(call.Uuid, out var uuid) || !accounts.IsPassword(uuid, call.Password) || !IsUserId(call.PlatForm))
            return Envelope.Refusal();
        return Envelope.Of(accounts.Bind(uuid, call.PlatForm!));
    }

    /// <summary>
    /// Null fails the pattern too, which is what allows the callers their "!" afterwards.
    /// </summary>
    private static bool IsUserId(string? userId) => userId is { Length: > 0 and <= LongestUserId };
}
