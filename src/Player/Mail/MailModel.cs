/*
 * Keeps the letters twice, in a dictionary by mail id for lookup and in a list for their order, so
 * adding and removing must touch both. Initialize replaces the whole box, while UpdateMail and
 * DeleteMails change parts of it. Each of them ends in Announce, which sets the red dot before it
 * raises the event. Bodies come separately through RequestMailBody.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The mail box as the server last described it, in the order in which letters came.</summary>
public static class MailModel
{
    private static readonly Dictionary<long, MailGameData> mailDataDict = [];
    private static readonly List<MailGameData> mailDataList = [];

    static MailModel() => Statics.Register(typeof(MailModel), Clear, Connect, isOfAccount: true);

    /// <summary>Letters came, went or changed.</summary>
    public static event Action? Event_MailUpdate;

    public static IReadOnlyList<MailGameData> MailDataList => mailDataList;

    public static void Initialize(IEnumerable<MailHeader> headers)
    {
        Clear();
        foreach (var header in headers)
            Add(header);
        Announce();
    }

    /// <summary>A new letter, or a change of a known one, whose body stays.</summary>
    public static void UpdateMail(MailHeader header)
    {
        // Only the header is swapped, so the record keeps its place in the list and its fetched
        // body.
        if (mailDataDict.TryGetValue(header.MailId, out var known)) known.header = header;
        else Add(header);
        Announce();
    }

    public static void DeleteMails(IEnumerable<long> ids)
    {
        // Unknown or repeated ids are passed over; the event is raised even if nothing went.
        foreach (var id in ids)
            if (mailDataDict.Remove(id, out var gone))
                mailDataList.Remove(gone);
        Announce();
    }

    /// <summary>Fetches what a letter says. The callback comes when it is there.</summary>
    public static void RequestMailBody(MailGameData mail, Action callback) =>
        NetworkSystem.Send(new MailReadReq { MailId = mail.header.MailId }, data =>
        {
            if (!data.isSucceed) return;
            // A reply without a header keeps the old one, and one without a body gives an empty
            // body, so body is set afterwards.
            var reply = data.Message<MailReadResp>();
            (mail.header, mail.body) = (reply.MailHeader ?? mail.header, reply.MailBody ?? new MailBody());
            callback();
        });

    public static void RedDotRefresh()
    {
        if (ModuleUnlockSystem.IsModuleVisible(ModuleName.Mail))
            RedDotManager.SetValid(RedDotDefine.Mail, mailDataList.Exists(static mail => mail.IsNews), false);
    }

    private static void Add(MailHeader header)
    {
        var mail = new MailGameData(header);
        // The first letter with an id wins; a duplicate enters neither collection.
        if (mailDataDict.TryAdd(header.MailId, mail)) mailDataList.Add(mail);
    }

    private static void Announce()
    {
        RedDotRefresh();
        Event_MailUpdate.Raise();
    }

    private static void Clear()
    {
        mailDataDict.Clear();
        mailDataList.Clear();
    }

    private static void Connect()
    {
        RedDotManager.Event_Refresh += RedDotRefresh;
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module == ModuleName.Mail) RedDotRefresh();
        };
    }
}
