/*
 * Grows a player through server requests and compares snapshots of the client's state from before
 * and after a reconnect or a new start. The helpers send each request through Ask, which waits for
 * a successful reply; where a model has to be told of the result, they pass it the values from
 * that reply. Settle comes before each PlayerState snapshot, since one taken while pushes are
 * still arriving would differ for reasons of timing alone.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using EquipType = Com.Zelk.Protocol.EquipType;
using Slot = Zelk.Tables.EquipType;

namespace Zelk.Game.Tests.State;

/// <summary>What the client has worked out from replies and pushes must be what the server says at the next login.</summary>
public sealed class AgreementTests : PlayTest
{
    private const int Experience = 4;
    private const int Sword = 1010204;
    private const int Helmet = 1020103;
    private const int Gem = 3101;
    private const int Hero = 1006;
    private const int OtherHero = 1001;
    private const int Ring = 101;
    private const int GeneralRune = 10000;
    private const int BoughtHead = 5006;

    [Fact]
    public void Everything_that_grows_is_the_same_after_the_next_login()
    {
        PlayAsGuest();
        Gain(Experience, 60_000);
        foreach (var item in (int[])[1, 2, 10, 11, 12, 13, 14, 15, 17, 18, 1001, 1002, 1106, 2101, 4001, 4101, Gem])
            Gain(item, 90_000);
        // Two swords are needed: they are swapped for each other, and later one is reset while the
        // other is worn.
        Gain(Sword, 2);
        Gain(Helmet, 1);

        WorkOnEquipment();
        GrowHeroes();
        GrowRings();
        GrowRunes();
        ChangeProfile();

        Settle();
        // Asking for the player's own role as if it were another's gives the power the server
        // holds, to set against the one the client worked out.
        var seen = Ask<OtherPlayerResp>(new OtherPlayerReq { RoleId = UserInfoModel.RoleID }).PlayerShowInfo;
        Assert.Equal(UserInfoModel.BattlePower, seen.Power);
        var played = PlayerState.Describe();
        var operated = HeroModel.GetHero(Hero)!;
        // The hero being operated on is held by reference. After the reconnect the model must
        // still point to this very object, not to an equal copy.
        HeroModel.SetCurOperateHero(operated);
        var changes = new List<long>();
        // The event may fire while the data is loaded again, but each change it reports has to be
        // 0, since nothing has grown in between.
        UserInfoModel.Event_BattlePowerChanged += (_, change) => changes.Add(change);
        NetworkSystem.Disconnect("Debug断线测试");
        // The reconnect window must be seen open first. Otherwise the next wait could be met
        // before the loss of the line has been noticed.
        Until("the veil", () => UISystem.IsOpen<ReconnectUI>());
        Until("the game", () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        Settle();
        PlayerState.AssertIs(played);
        Assert.Same(operated, HeroModel.CurOperateHeroGameData);
        Assert.All(changes, static change => Assert.Equal(0, change));

        // The first comparison covered a reconnect with the models still filled; this one covers a
        // login from the start screen against the same snapshot.
        Start();
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        Settle();
        PlayerState.AssertIs(played);
    }

    [Fact]
    public void Another_role_finds_nothing_of_the_first()
    {
        PlayAsGuest();
        Gain(Experience, 5_000);
        Gain(1, 7_000);
        Gain(Sword, 1);
        var first = UserInfoModel.RoleID;

        NetworkSystem.Disconnect("another account");
        Until("the end of the line", () => NetworkSystem.IsClosed);
        LocalSaveSystem.DeletePlatformUID();
        LoginModel.Initialize(() => LoginModel.Register(AccountPlatform.Guest, "somebody-else"));
        // The avatar is awaited as well, because a new RoleID alone does not show that the rest of
        // the profile has come.
        Until("the other role", () => UserInfoModel.RoleID != first && UserInfoModel.AvatarData != null);
        Settle();
        // This snapshot is taken in a client that has already held the first role. Anything left
        // over from that role would be in it and would be missing after the new start.
        var second = PlayerState.Describe();

        Start();
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        Settle();
        PlayerState.AssertIs(second);
    }

    [Fact]
    public void What_opened_as_the_line_broke_is_open_after_the_next_logins()
    {
        PlayAsGuest();
        var before = OpenModules();
        // Saves from the login must be finished before the cut is armed, or one of them would
        // trigger it instead of the save that follows the new experience.
        Until("the saves of the login itself", static () => !NetworkSystem.IsAwaitingReply);
        // The command below goes out without Ask, which would wait for a reply that the cut may
        // swallow.
        Server.Switches.CutAt(GameProtocolNumber.CmdClientDataUpdateReq);
        // The line breaks before or after the answer.
        NetworkSystem.Send(new GMCommandReq { Command = $"item gain {Experience} 5000" });
        Press<ConfirmUI>("confirmButton");
        Until("the game", () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        var opened = OpenModules();
        // Without a newly opened module, the comparison after the login would pass and prove
        // nothing.
        Assert.NotEqual(before, opened);

        Settle();
        Start();
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        Assert.Equal(opened, OpenModules());

        static string OpenModules() => string.Join(' ', Enum.GetValues<ModuleName>().Where(ModuleUnlockSystem.IsModuleUnlocked));
    }

    private void WorkOnEquipment()
    {
        var sword = Find(Sword);
        Wear(sword);
        Wear(Find(Helmet));
        // Takes the second sword by excluding the first, as both share one id. Wearing it and then
        // the first again covers replacing a worn piece in both directions.
        Wear(EquipModel.EquipDataList.First(piece => piece.id == Sword && piece != sword));
        Wear(sword);
        // ToArray gives the inner loop its own list, so changes to WornEquipDict during an upgrade
        // cannot disturb the enumeration.
        for (var level = 0; level < 10; level++)
            foreach (var piece in EquipModel.WornEquipDict.Values.ToArray())
            {
                piece.UpdateData(Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = piece.instanceID }).Equip);
                EquipModel.EquipUpgrade();
            }
        for (var roll = 0; roll < 5; roll++)
        {
            var forged = Ask<EquipForgeResp>(new EquipForgeReq { Id = sword.instanceID });
            EquipModel.GetPropsByInstanceID(forged.Id)!.RefreshForgingAttr(forged.ForgeRandomAddAttr);
            EquipModel.EquipForging(forged.ForgeHoleLevel);
            Wash(sword);
        }
        // The order matters: the offered attributes are first copied to the sword's own and only
        // then emptied. Emptying them first would leave nothing to take over.
        var accepted = Ask<EquipWashReplaceResp>(new EquipWashReplaceReq { Id = sword.instanceID });
        sword.RefreshWashAttribute(sword.NewWashPropertys);
        sword.RefreshNewWashAttribute([]);
        EquipModel.OnEquipWashReplace(accepted.WashEquipLevel);
        Wash(sword);
        EquipModel.SetEquipBreakLevel(Ask<EquipBreakResp>(new EquipBreakReq()).BreakHaloLevel);
        // Operation 1 goes to each socket from GemOne to GemFive, then operation 2 to GemTwo
        // alone, so both values of the flag in Inlay are used.
        for (var socket = GemPosition.GemOne; socket <= GemPosition.GemFive; socket++)
            Inlay(socket, 1);
        Inlay(GemPosition.GemTwo, 2);

        // The other sword goes on first, so that the reset meets a piece that has grown but is no
        // longer worn.
        Wear(EquipModel.EquipDataList.First(piece => piece.id == Sword && piece != sword));
        Ask<EquipResetResp>(new EquipResetReq { Id = sword.instanceID });
        EquipModel.OnEquipReset(sword);
    }

    private void Wash(PropsEquipData piece)
    {
        var washed = Ask<EquipWashResp>(new EquipWashReq { Id = piece.instanceID });
        EquipModel.EquipWash(piece, washed.CurWashAttrs, washed.NewWashAttrs);
        EquipModel.OnEquipWashReplace(washed.WashEquipLevel);
    }

    private void Inlay(GemPosition socket, int operation)
    {
        var reply = Ask<InlayGemResp>(new InlayGemReq { Id = Gem, EquipPos = EquipType.Weapon, GemPos = socket, OptType = operation });
        // The flag comes from the reply and not from the request: OptType 1 gives true, 2 gives
        // false.
        EquipModel.EquipInlayStone(Slot.Weapon, reply, (int)socket, reply.OptType == 1);
    }

    private void Wear(PropsEquipData piece)
    {
        // WearEquip receives the reply but no piece, so the piece has to be selected before the
        // call.
        EquipModel.SetSelectEquipData(piece, piece.EquipType);
        EquipModel.WearEquip(Ask<WearEquipResp>(new WearEquipReq { Id = piece.instanceID, Wear = true }));
    }

    private void GrowHeroes()
    {
        var hero = HeroModel.GetHero(Hero)!;
        for (var step = 0; step < 8; step++)
        {
            HeroModel.UpgradeHero(hero, Ask<HeroLvUpResp>(new HeroLvUpReq { Id = Hero }).Level);
            var star = Ask<HeroStarLvUpResp>(new HeroStarLvUpReq { Id = Hero });
            HeroModel.UpStarHero(hero, star.StarLv, star.StarLvUpCount);
        }
        // The unlocked hero must be in the model before the change below, where GetHero is
        // expected to find it.
        HeroModel.UnlockHero(Ask<HeroUnlockResp>(new HeroUnlockReq { Id = OtherHero }).Hero);
        Ask<HeroChangeResp>(new HeroChangeReq { Id = OtherHero });
        HeroModel.SetCurUseHero(HeroModel.GetHero(OtherHero)!);
    }

    /// <summary>
    /// The ring is activated before it is raised. These replies are not handed to a model here; Ask
    /// stops the test at the first one that is refused.
    /// </summary>
    private void GrowRings()
    {
        Ask<RingActiveResp>(new RingActiveReq { RingId = Ring });
        Ask<RingLvUpResp>(new RingLvUpReq { RingId = Ring });
        Ask<RingAddExpMaxResp>(new RingAddExpMaxReq { RingId = Ring });
        Ask<RingBreakLvUpResp>(new RingBreakLvUpReq { RingId = Ring });
        Ask<RingStarLvUpResp>(new RingStarLvUpReq { RingId = Ring });
        Ask<RingDrawAwardTenResp>(new RingDrawAwardTenReq());
    }

    private void GrowRunes()
    {
        for (var step = 0; step < 12; step++)
            RunesModel.WeaponRuneUpgrade(Ask<WeaponSlotOutLevelUpResp>(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = 1 }));
        Ask<BigTalentLvUpResp>(new BigTalentLvUpReq { BigTalentId = GeneralRune });
        Ask<OpenTalentBoxTenResp>(new OpenTalentBoxTenReq());
    }

    private void ChangeProfile()
    {
        Ask<UpdateNickNameResp>(new UpdateNickNameReq { NickName = "Fern" });
        var head = UserInfoModel.GetAvatarGameData(BoughtHead)!;
        // Checks both the computed and the stored answer before the head is activated, so the
        // client's view is tested and not just the server's consent.
        Assert.True(head.GetIsCanUnlock() && head.CanUnlock);
        Ask<HeadAndFrameActiveResp>(new HeadAndFrameActiveReq { HeadPictureId = head.id });
        // The request carries head and frame together, so the current frame is sent along to
        // change the head alone.
        Ask<HeadAndFrameWearResp>(new HeadAndFrameWearReq { HeadId = head.id, HeadFrameId = UserInfoModel.AvatarFrameData!.id });
    }

    private static PropsEquipData Find(int item) => EquipModel.EquipDataList.First(piece => piece.id == item);

    /// <summary>
    /// Gain(Experience, 60_000) sends "item gain 4 60000". It returns once the server has agreed,
    /// so the next step can spend the items.
    /// </summary>
    private void Gain(int item, long count) => Ask<GMCommandResp>(new GMCommandReq { Command = $"item gain {item} {count}" });

    /// <summary>
    /// Sends the request under its protocol number and waits until the callback has stored the
    /// reply. A refusal fails the test with the request and the error code. T must be the message
    /// type that answers this request.
    /// </summary>
    private T Ask<T>(IMessage request) where T : class, IMessage
    {
        NetworkGameData? reply = null;
        NetworkSystem.Send(Zelk.Protocol.ProtocolRegistry.NumberOf(request), request, data => reply = data);
        Until(request.Descriptor.Name, () => reply != null);
        Assert.True(reply!.isSucceed, $"{request}: {(ErrorCode)reply.responseCode}");
        return reply.Message<T>();
    }

    // Pushes follow a reply, and badges wait for a moment.
    private void Settle()
    {
        Ask<RecordPlayerPowerResp>(new RecordPlayerPowerReq { Power = 1 });
        Pass(6);
    }
}
