/*
 * Holds the player's base profile and answers requests about names, power and other players.
 * Prepare creates the profile that the rest of the code here writes to, and Greet gathers it with
 * currencies, weapon slots, runes and energy from the states of other features into one message.
 * Rename changes name, count and time together and tells the client. IsName is shared with the
 * creation of roles, so both hold names to the same rules. ShowOther answers from the neighbour
 * table or from the stored states of another role.
 */
using System.Globalization;
using System.Text;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Accounts;
using Zelk.Server.Features.Equipment;
using Zelk.Server.Features.Runes;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Profile;

/// <summary>The player as a person: name, level, wallet, and what others see.</summary>
internal sealed class ProfileFeature : Feature
{
    // Joiners, fillers, an empty pattern and selectors of variants: letters and signs by their kind, and yet nothing to see.
    private static readonly (int First, int Last)[] invisible =
    [
        (0x034F, 0x034F), (0x115F, 0x1160), (0x17B4, 0x17B5), (0x180B, 0x180F), (0x2800, 0x2800), (0x3164, 0x3164), (0xFE00, 0xFE0F),
        (0xFFA0, 0xFFA0), (0xE0100, 0xE01EF),
    ];

    /// <summary>
    /// A currency missing from this list isn't sent in the greeting.
    /// </summary>
    private static readonly Currency[] shownCurrencies =
        [Currency.Gold, Currency.Diamond, Currency.MowTalentPoint, Currency.Coin, Currency.LifeCoin, Currency.Cup];

    public override void Prepare(Player player)
    {
        var now = player.Clock.NowMs;
        var state = player.State<ProfileState>();
        // Made once and kept after that. The name stays unset until the role is created.
        state.Profile ??= new UserBaseInfo { Level = 1, RoleId = player.RoleId, ServerId = LoginService.ServerId, CreateTimeMs = now };
        // A rename time in the future, left by a clock that was set back, would lengthen the
        // cooldown by the difference.
        state.RenameTimeMs = player.Clock.AtMostNow(state.RenameTimeMs);
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        var state = player.State<ProfileState>();
        return
        [
            new UserDataNotify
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
                WeaponSlotGroup = { player.State<WeaponSlotOutNotify>().WeaponSlotGroup },
                UserTalent = { player.State<RuneState>().GeneralRunes },
                Energy = player.State<ItemEnergyUpdateNotify>().Energy,
                RenameCount = state.RenameCount,
                RenameTimeMs = state.RenameTimeMs,
            },
        ];
    }

    [Answers(GameProtocolNumber.CmdUpdateNickNameReq)]
    public static Answer Rename(Player player, UpdateNickNameReq request)
    {
        var state = player.State<ProfileState>();
        var name = request.NickName.Trim();
        // The first rename needs no wait, and the name chosen at creation doesn't count as one.
        // Later waits depend on how many renames came before.
        var isEarly = state.RenameCount > 0
            && player.Clock.NowMs < state.RenameTimeMs + GameConfig.GetRenameCooldownTime(state.RenameCount);
        if (isEarly)
            return ErrorCode.RenameTimeNotArrive;
        // Looks and wording are tested before TakeName, since that claims the name and a refusal
        // afterwards would leave it claimed.
        if (!IsName(name) || !player.MayBeCalled(name))
            return ErrorCode.HasDirtyWord;
        if (!player.TakeName(name))
            return ErrorCode.NameRepeat;

        state.Profile.Name = name;
        // Raised after the cooldown was tested, so the new count decides how long the next wait
        // is.
        state.RenameCount++;
        state.RenameTimeMs = player.Clock.NowMs;
        player.Push(new NickNameChangeNotify
        {
            NickName = name, RenameCount = state.RenameCount, RenameTimeMs = state.RenameTimeMs,
        });
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdRecordPlayerPowerReq, IsAskedAnew = true)]
    public static Answer RecordPower(Player player)
    {
        // A client says when it has changed; how strong somebody is counts for others and isn't theirs to say.
        var state = player.State<ProfileState>();
        state.Power = Strength.Of(player);
        // The state keeps the full number, but the profile's field is an int: a power of
        // 3,000,000,000 is shown as 2,147,483,647 instead of wrapping to a negative one.
        state.Profile.Power = (int)Math.Min(state.Power, int.MaxValue);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdOtherPlayerReq)]
    public static Answer ShowOther(Player player, OtherPlayerReq request)
    {
        var others = player.Others;
        // Neighbours go first, so with them switched on their ids win over roles with the same
        // number. Min keeps a large id from wrapping in the cast, where 4,294,967,297 would become
        // 1 and find the wrong row.
        if (others.HasNeighbours && TableDataSystem.GetSingleRankNeighbourTableData((int)Math.Min(request.RoleId, int.MaxValue)) is { } neighbour)
            return Answer.With(Neighbours.Describe(neighbour));
        if (others.Look<ProfileState>(request.RoleId) is not { } profile)
            return ErrorCode.PlayerNotFound;
        // A role that has a profile is expected to have heroes and a pack stored too; only the
        // profile is tested for null.
        var heroes = others.Look<HeroInfoNotify>(request.RoleId)!;
        return Answer.With(new OtherPlayerResp
        {
            PlayerShowInfo = profile.Profile,
            Equip = { others.Look<PropsPack>(request.RoleId)!.Equipments.Where(Wearing.IsWorn) },
            Hero = heroes.Hero.FirstOrDefault(hero => hero.Id == heroes.CurHeroId) ?? new Hero(),
        });
    }

    /// <summary>
    /// The limit counts UTF-8 bytes, not letters: an "é" takes two and most Chinese characters
    /// three. Callers trim first, because a plain space passes as visible. The empty name fails, so
    /// whoever allows it must handle it before.
    /// </summary>
    public static bool IsName(string name) =>
        name.Length > 0 && Encoding.UTF8.GetByteCount(name) <= GameConfig.GetPlayerNameMaxBytes() && name.EnumerateRunes().All(IsVisible);

    // With what can't be seen, or turns the direction of writing, a player could look like another or like nobody.
    private static bool IsVisible(Rune character) => character.Value == ' '
        || Rune.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator)
        && !invisible.Any(range => character.Value >= range.First && character.Value <= range.Last);
}
