/*
 * Adds up battle power from four sources: runes, the hero in use, worn equipment and active rings.
 * Of collects the runes first, because they count by themselves and also raise the power of hero
 * and equipment. OfHero, OfEquipment and OfRing fill the strength classes from the player's state
 * and the tables, and WornPiece puts a worn item into the form that EquipStrength reads. Nothing
 * is stored here; the caller keeps the result.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Equipment;
using Zelk.Server.Features.Runes;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Profile;

/// <summary>A player's battle power, worked out from what they own by the same rules as on their screen.</summary>
internal static class Strength
{
    // Only the first group of weapon runes exists in battle.
    private const int FightingRunes = 1;

    public static long Of(Player player)
    {
        var runes = RunesOf(player);
        // Runes that don't count in battle directly are left out of this sum only; OfHero and
        // OfEquipment get the whole set and take from it what raises their own part.
        return runes.Where(RuneStrength.CountsInBattle).Sum(static entry => entry.BattlePower)
            + OfHero(player, runes) + OfEquipment(player, runes) + player.State<RingInfoNotify>().Ring.Where(ring => ring.IsActive).Sum(OfRing);
    }

    private static long OfHero(Player player, Attributes runes)
    {
        var owned = player.State<HeroInfoNotify>();
        // The hero in use is set aside until the loop is done, as heroes later in the list still
        // add to what it receives.
        HeroStrength? inUse = null;
        var toAll = new Attributes();
        foreach (var hero in owned.Hero)
        {
            if (TableDataSystem.GetSingleHero_Hero(hero.Id) is not { } row)
                continue;
            var strength = new HeroStrength(row);
            // Level 0 is taken as 1, so that a hero without a level yet has the strength of a
            // first-level one.
            strength.Reach(Math.Max(hero.Lv, 1), hero.StartLv, hero.StarLvUpCount);
            // What a hero gives to all counts for each one owned, in use or not. Their own
            // attributes matter only for the one in use.
            toAll.Add(strength.ToAllByLevel);
            toAll.Add(strength.ToAllByStar);
            if (hero.Id == owned.CurHeroId)
                inUse = strength;
        }
        // Without a hero in use there is nobody to receive the shared attributes, so they bring no
        // power either.
        if (inUse == null)
            return 0;
        // Owned avatars count whether worn or not, each with the first of its attributes.
        foreach (var avatar in player.State<HeadAndFrameNotify>().HeadAndFrame)
            if (TableDataSystem.GetSingleAvatarTableData(avatar.HeadPictureId) is { Attribute: [var gain, ..] })
                toAll.Add(gain.id, gain.value);
        var all = inUse.AddUp(toAll, player.Profile.VipLevel).All;
        // The runes' raise is worked out on the finished total, so it covers the shares from other
        // heroes, avatars and rank as well.
        return all.BattlePower + runes.PowerRaisedBy(AttributeIDs.HeroInUse, all);
    }

    private static long OfEquipment(Player player, Attributes runes)
    {
        var equipment = player.State<PropsPack>();
        var strength = new EquipStrength(
            equipment.BreakHalolevel, equipment.ForgeHaloLevel, equipment.WashRefineHaloLevel, equipment.InlayGemHaloLevel);
        // Gathers the attributes of the pieces beside their power, because the runes for all
        // equipment are applied to the sum, not piece by piece.
        var all = new Attributes();
        long power = 0;
        foreach (var piece in Wearing.Worn(player))
        {
            var (attributes, value) = strength.Of(new WornPiece(piece), true);
            all.Add(attributes);
            power += value;
        }
        // The gems lie in one flat list, slot after slot, and Chunk cuts it into one group for
        // each slot. A change in that order or in SocketsOfSlot would mix the gems of different
        // slots.
        var (attack, hp, defend) = strength.GemsOf(equipment.InlayGems.Select(gem => gem.ItemId).Chunk(Wearing.SocketsOfSlot));
        return power + runes.PowerRaisedBy(AttributeIDs.AllEquipment, all) + attack * EquipStrength.PowerOf(AttributeIDs.Attack)
            + hp * EquipStrength.PowerOf(AttributeIDs.HP) + defend * EquipStrength.PowerOf(AttributeIDs.Defend);
    }

    private static long OfRing(RingProtocol ring)
    {
        if (TableDataSystem.GetSingleRingTableData(ring.RingId) is not { } row)
            return 0;
        // Level and star are looked up apart, each by the ring's own group, and either may be null
        // when the table has no such row.
        var level = TableDataSystem.GetAllRingUpgradeTableData().FirstOrDefault(level => level.GrowTeam == row.RingGrowTeamId && level.RingLevel == ring.Lv);
        var star = TableDataSystem.GetAllRingStarTableData().FirstOrDefault(star => star.BuffGroup == row.RingStarGroupId && star.BuffLevel == ring.StarLv);
        return RingStrength.Of(level, star, RingStrength.ActivationsOf(star, ring.Count)).BattlePower;
    }

    private static Attributes RunesOf(Player player)
    {
        // General runes and weapon runes are kept in separate lists since RuneStrength.AddUp takes
        // them apart. A rune without a matching row or attribute is skipped.
        var generals = new List<AttributeData>();
        foreach (var rune in player.State<RuneState>().GeneralRunes)
            if (TableDataSystem.GetAllRune_General().FirstOrDefault(row => row.Group == rune.TalentType && row.Level == rune.Level) is { } row
                && AttributeData.GetOne(row.Type, row.Num) is { } attribute)
                generals.Add(attribute);

        var weapons = new List<AttributeData>();
        // Null when the player has no such group yet; the loop then runs over an empty list.
        var slots = player.State<WeaponSlotOutNotify>().WeaponSlotGroup.FirstOrDefault(group => group.WeaponSlotOutGroupId == FightingRunes)?.WeaponSlot;
        // Levels begin at 1 and positions at 0, so level 3 takes the third row of its growth
        // group. This needs the table's rows to stand in order of level. Level 0 gives nothing,
        // and a level past the last row is skipped.
        foreach (var slot in slots ?? [])
            if (slot.Level > 0 && TableDataSystem.GetSingleRunesWeaponTableData(slot.WeaponSlotOutId) is { } row
                && TableDataSystem.GetAllRunesWeaponGrowupTableData().Where(level => level.Group == row.GrowID).ElementAtOrDefault(slot.Level - 1) is { Attr: { } attr }
                && AttributeData.GetOne(attr.id, attr.value) is { } attribute)
                weapons.Add(attribute);

        var all = new Attributes();
        RuneStrength.AddUp(all, generals, weapons);
        return all;
    }

    private sealed class WornPiece : IStrongPiece
    {
        public WornPiece(ItemEquip piece)
        {
            // A worn item must have a row in the table; one without it would fail here instead of
            // counting as nothing.
            var row = TableDataSystem.GetSingleProps_Props(piece.ItemId)!;
            BasicAttributeData = TableDataSystem.GetEquipBasicAttributeData(row);
            // Level 0 reads the row of level 1, and an item whose growth has no such row goes
            // without this attribute.
            UpgradeAttributeData = EquipTables.Upgrade(row.GrowUp, Math.Max(piece.Level, 1)) is { } level ? TableDataSystem.GetEquipUpgradeAttributeData(level) : null;
            QualityAttributeData = [.. TableDataSystem.GetEquipQualityAttributeData(row).OfType<AttributeData>()];
            // Built from the basic attribute, so it has to come after that has been set above.
            ForgingProperty = EquipStrength.Forged(BasicAttributeData, piece.ForgeRandomAddAttr);
            // Washed attributes whose row can't be found become null and are dropped by OfType, so
            // the list holds no gaps.
            WashPropertys =
            [
                .. piece.WashRefineAddAttr.Select(washed => EquipTables.Wash(row, washed.Id) is { } wash ? new EquipWashGameData(wash, washed.Val) : null)
                    .OfType<EquipWashGameData>(),
            ];
        }

        public AttributeData? BasicAttributeData { get; }

        public AttributeData? UpgradeAttributeData { get; }

        public IReadOnlyList<AttributeData> QualityAttributeData { get; }

        public AttributeData? ForgingProperty { get; }

        public IReadOnlyList<EquipWashGameData> WashPropertys { get; }
    }
}
