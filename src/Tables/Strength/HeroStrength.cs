namespace Zelk.Tables;

/// <summary>What a hero's levels and stars bring, to the hero alone and to all heroes of the player.</summary>
public sealed class HeroStrength
{
    private const float Whole = AttributeData.PERCENT_BASE;

    private readonly Hero_Hero row;

    public HeroStrength(Hero_Hero row)
    {
        this.row = row;
        Levels = [.. TableDataSystem.GetAllHero_Grow().Where(level => level.Type == row.GrowID)];
        Stars = [.. TableDataSystem.GetAllHero_Upgrade().Where(star => star.Group == row.StarID)];
    }

    public IReadOnlyList<Hero_Grow> Levels { get; }

    public IReadOnlyList<Hero_Upgrade> Stars { get; }

    /// <summary>What levels bring to all heroes.</summary>
    public Attributes ToAllByLevel { get; } = new();

    /// <summary>What stars bring to all heroes.</summary>
    public Attributes ToAllByStar { get; } = new();

    /// <summary>What levels and the steps to stars bring to this hero.</summary>
    public Attributes ToOneByLevel { get; } = new();

    /// <summary>What stars bring to this hero besides.</summary>
    public Attributes ToOneByStar { get; } = new();

    /// <returns>What the patron level adds to an attribute of the hero.</returns>
    public static int PatronBonus(int patronLevel, int attribute)
    {
        foreach (var level in TableDataSystem.GetAllVipTableData())
        {
            if (level.Level != patronLevel) continue;
            if (level.Nature3?.id == attribute) return level.Nature3.value;
            if (level.Nature2?.id == attribute) return level.Nature2.value;
            return level.Nature1?.id == attribute ? level.Nature1.value : 0;
        }
        return 0;
    }

    /// <param name="steps">Done towards the next star.</param>
    public void Reach(int level, int star, int steps)
    {
        foreach (var attributes in (Attributes[])[ToAllByLevel, ToAllByStar, ToOneByLevel, ToOneByStar])
            attributes.Clear();
        foreach (var reached in Levels)
        {
            if (reached.Level > level) continue;
            ToAllByLevel.Add(reached.GlobalType, reached.GlobalNum);
            ToOneByLevel.Add(reached.HeroType, reached.HeroNum);
            // Flat growth is that of the level alone, not a sum.
            if (reached.Level == level) Grow(reached.AttackGrow, reached.HpGrow, reached.DeGrow, 1);
        }
        foreach (var reached in Stars)
        {
            if (reached.Level > star) continue;
            ToAllByStar.Add(reached.GlobalType, reached.GlobalNum);
            ToOneByStar.Add(reached.HeroType, reached.HeroNum);
            Grow(reached.AttackGrow, reached.HpGrow, reached.DefGrow, 1);
            Grow(reached.EvolutionAtt, reached.EvolutionHp, reached.EvolutionDef, reached.UpTime);
        }
        if (steps > 0 && star < Stars.Count && star < Stars[^1].Level)
            Grow(Stars[star].EvolutionAtt, Stars[star].EvolutionHp, Stars[star].EvolutionDef, steps);
    }

    /// <param name="toAll">What all the player's heroes bring to each.</param>
    /// <returns>Everything together, and what the hero has without the percentages for all.</returns>
    public (Attributes All, Attributes Basic) AddUp(Attributes toAll, int patronLevel)
    {
        var own = new Attributes();
        own.Add(ToOneByLevel);
        own.Add(ToOneByStar);
        var all = new Attributes();
        foreach (var addition in toAll.Concat(own))
            if (!IsBasic(addition.id))
                all.Add(addition.id, addition.value);
        var basics = new Attributes();
        Total(AttributeIDs.Attack, AttributeIDs.AttackPercent, row.Attack);
        Total(AttributeIDs.HP, AttributeIDs.HPPercent, row.Hp);
        Total(AttributeIDs.Defend, AttributeIDs.DefendPercent, row.Defense);
        return (all, basics);

        void Total(int id, int percentID, long start)
        {
            var ownFlat = start + own.ValueOf(id);
            var ownPercent = own.ValueOf(percentID);
            var flat = ownFlat + toAll.ValueOf(id);
            var percent = ownPercent + toAll.ValueOf(percentID);
            all.Set(AttributeData.GetOne(id, (float)percent / Whole * (float)flat + (float)flat + (float)PatronBonus(patronLevel, id)));
            basics.Set(AttributeData.GetOne(id, (float)flat + (float)ownPercent / Whole * (float)ownFlat));
        }
    }

    private static bool IsBasic(int id) => id is AttributeIDs.Attack or AttributeIDs.AttackPercent or AttributeIDs.HP
        or AttributeIDs.HPPercent or AttributeIDs.Defend or AttributeIDs.DefendPercent;

    private void Grow(long attack, long hp, long defend, int times)
    {
        ToOneByLevel.Add(AttributeIDs.Attack, attack * times);
        ToOneByLevel.Add(AttributeIDs.HP, hp * times);
        ToOneByLevel.Add(AttributeIDs.Defend, defend * times);
    }
}
