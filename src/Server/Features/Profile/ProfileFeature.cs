using System.Text;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Accounts;
using Zelk.Server.Features.Equipment;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Profile;

/// <summary>The player as a person: name, level, wallet, and what others see.</summary>
internal sealed class ProfileFeature : Feature
{
    private static readonly Currency[] shownCurrencies =
        [Currency.Gold, Currency.Diamond, Currency.MowTalentPoint, Currency.Coin, Currency.LifeCoin, Currency.Cup];

    public override void Prepare(Player player)
    {
        var state = player.State;
        state.Profile ??= new UserBaseInfo
        {
            Level = 1,
            RoleId = player.RoleId,
            ServerId = LoginService.ServerId,
            CreateTimeMs = player.Clock.NowMs,
        };
        state.Energy ??= new ItemEnergyUpdateNotify
        {
            Energy = new EnergyProtocol { Count = Player.MostEnergy, NextRefreshTimeMs = player.Clock.NowMs },
        };
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        player.State.Energy.EnergyBuyCount = 0;
        player.State.Energy.EnergyFreeCount = 0;
        player.Push(player.State.Energy);
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        var state = player.State;
        yield return new UserDataNotify
        {
            UserInfo = state.Profile,
            CurrencyInfo =
            {
                shownCurrencies.Select(currency => new CurrencyProtocol
                {
                    CurrencyId = (int)currency,
                    Count = player.CountOf((int)currency),
                }),
            },
            WeaponSlotGroup = { state.WeaponRunes.WeaponSlotGroup },
            UserTalent = { state.GeneralRunes },
            Energy = state.Energy.Energy,
            RenameCount = state.RenameCount,
            RenameTimeMs = state.RenameTimeMs,
        };
        yield return state.Energy;
    }

    [Answers(GameProtocolNumber.CmdUpdateNickNameReq)]
    public static Answer Rename(Player player, UpdateNickNameReq request)
    {
        var state = player.State;
        var name = request.NickName.Trim();
        var isEarly = state.RenameCount > 0
            && player.Clock.NowMs < state.RenameTimeMs + GameConfig.GetRenameCooldownTime(state.RenameCount);
        if (isEarly)
            return ErrorCode.RenameTimeNotArrive;
        if (!IsName(name))
            return ErrorCode.RequestParamError;
        if (player.Roles.IsNameTaken(name))
            return ErrorCode.NameRepeat;

        state.Profile.Name = name;
        state.RenameCount++;
        state.RenameTimeMs = player.Clock.NowMs;
        player.Push(new NickNameChangeNotify
        {
            NickName = name, RenameCount = state.RenameCount, RenameTimeMs = state.RenameTimeMs,
        });
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdRecordPlayerPowerReq)]
    public static Answer RecordPower(Player player, RecordPlayerPowerReq request)
    {
        player.State.Power = Math.Max(request.Power, 0);
        player.State.Profile.Power = (int)Math.Min(player.State.Power, int.MaxValue);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdOtherPlayerReq)]
    public static Answer ShowOther(Player player, OtherPlayerReq request)
    {
        if (player.Roles.Find(request.RoleId) is not { } other)
            return ErrorCode.PlayerNotFound;
        var state = other == player ? player.State : other.Look();
        return Answer.With(new OtherPlayerResp
        {
            PlayerShowInfo = state.Profile,
            Equip = { state.Equipment.Equipments.Where(Wearing.IsWorn) },
            Hero = state.Heroes.Hero.FirstOrDefault(hero => hero.Id == state.Heroes.CurHeroId) ?? new Hero(),
        });
    }

    public static bool IsName(string name) =>
        name.Length > 0 && Encoding.UTF8.GetByteCount(name) <= GameConfig.GetPlayerNameMaxBytes() && !name.Any(char.IsControl);
}
