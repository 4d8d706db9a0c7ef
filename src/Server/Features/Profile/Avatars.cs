/*
 * Keeps the list of owned portraits and frames in HeadAndFrameNotify, which is both the stored
 * state and the message that Greet sends. Avatars enter it through Add: in silence from Prepare
 * for those that ask for nothing, and with a notice through Give when an item arrives or the
 * player unlocks one. Wear and Choose both go by IsWearable, so what is worn is owned and of the
 * right type. What is worn stands in the profile, not in this list.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Profile;

/// <summary>The portraits and frames that a player owns and wears.</summary>
internal sealed class Avatars : Feature
{
    /// <summary>
    /// Compared with the Type of an avatar's row, as is the one for frames; callers of Choose pass
    /// one of the two.
    /// </summary>
    public const int Portrait = 1;
    public const int Frame = 2;

    // What an avatar's UnlockCondition asks for.
    private const int Nothing = 0;
    private const int PlayerLevel = 1;
    private const int VipLevel = 3;

    public override void Prepare(Player player)
    {
        // The test of ownership lets this run again without doubling entries, and gives existing
        // players rows that are new in the table.
        foreach (var row in TableDataSystem.GetAllAvatarTableData())
            if (row.UnlockCondition.id == Nothing && !Owns(player, row.ID))
                Add(player, row.ID);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<HeadAndFrameNotify>()];

    public override bool Take(Player player, Goods goods)
    {
        // False leaves goods of other kinds to somebody else.
        if (Player.KindOf(goods.Item) is not (ItemType.Head or ItemType.HeadFrame))
            return false;
        var avatar = TableDataSystem.GetAllAvatarTableData().FirstOrDefault(row => row.ItemID == goods.Item);
        if (avatar != null && !Owns(player, avatar.ID))
            Give(player, avatar.ID);
        // Portrait and frame items count as taken even if the avatar is owned already or no row
        // names the item; nothing is added then.
        return true;
    }

    [Answers(GameProtocolNumber.CmdHeadAndFrameWearReq)]
    public static Answer Wear(Player player, HeadAndFrameWearReq request)
    {
        // Both ids are tested before either is written, so a refused frame doesn't leave the new
        // portrait on. A request must therefore name both, even to change one.
        if (!IsWearable(player, request.HeadId, Portrait))
            return ErrorCode.HeadWearFail;
        if (!IsWearable(player, request.HeadFrameId, Frame))
            return ErrorCode.HeadFrameWearFail;
        player.Profile.HeadId = request.HeadId;
        player.Profile.HeadFrameId = request.HeadFrameId;
        player.Push(new HeadAndFrameWearNotify { HeadId = request.HeadId, HeadFrameId = request.HeadFrameId });
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdHeadAndFrameActiveReq)]
    public static Answer Unlock(Player player, HeadAndFrameActiveReq request)
    {
        if (TableDataSystem.GetSingleAvatarTableData(request.HeadPictureId) is not { } row)
            return ErrorCode.NoConfig;
        if (Owns(player, row.ID))
            return ErrorCode.HadReceiveAward;
        // The condition's value is the least level or rank needed. Other condition ids set no such
        // bar, which leaves the price to decide.
        var isReached = row.UnlockCondition.id switch
        {
            PlayerLevel => player.Profile.Level >= row.UnlockCondition.value,
            VipLevel => player.Profile.VipLevel >= row.UnlockCondition.value,
            _ => true,
        };
        if (!isReached)
            return ErrorCode.ConditionError;
        // Payment comes last, after ownership and condition, so that a refusal for those costs the
        // player nothing.
        if (!player.TryPay(out var shortage, row.UnlockCost))
            return shortage;
        Give(player, row.ID);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// Pushes the very entry that Add stored, so the client learns the same time of gain that the
    /// state holds.
    /// </summary>
    private static void Give(Player player, int id) => player.Push(new HeadAndFrameChangeNotify { Head = Add(player, id) });

    /// <returns>The wish when the player owns it, else the first of its type.</returns>
    public static int Choose(Player player, int wish, int type) => player.State<HeadAndFrameNotify>().HeadAndFrame
        .Select(avatar => avatar.HeadPictureId)
        .Where(id => IsWearable(player, id, type))
        .OrderByDescending(id => id == wish)
        .FirstOrDefault();

    /// <summary>
    /// An id without a row has no type and so is never wearable, even if it is in the player's
    /// list.
    /// </summary>
    private static bool IsWearable(Player player, int id, int type) =>
        Owns(player, id) && TableDataSystem.GetSingleAvatarTableData(id)?.Type == type;

    private static bool Owns(Player player, int id) => player.State<HeadAndFrameNotify>().HeadAndFrame.Any(avatar => avatar.HeadPictureId == id);

    /// <summary>
    /// Doesn't look for an existing entry; callers ask Owns first, or the list would hold the id
    /// twice.
    /// </summary>
    private static HeadAndFrameProtocol Add(Player player, int id)
    {
        var avatar = new HeadAndFrameProtocol { HeadPictureId = id, GainTimeMs = player.Clock.NowMs };
        player.State<HeadAndFrameNotify>().HeadAndFrame.Add(avatar);
        return avatar;
    }
}
