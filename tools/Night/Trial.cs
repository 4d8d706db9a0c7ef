using GameFramework;
using Zelk.Maths;
using Zelk.Survival.Tests;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>Runs without talents and revivals that begin with one skill more, beside what it suits: how often they are won.</summary>
internal static class Trial
{
    private const int Chapter = 1003;
    private const int Gift = 3;
    private const int SharpEye = 2005;
    private const int HeavyBlow = 2006;

    public static IReadOnlyList<Run> Play(MowSkillTableData skill, int times)
    {
        using var player = new ScriptedPlayer();
        MowTalentModel.CurrentMowTalentLevelDataDict.Clear();
        var chapter = TableDataSystem.GetSingleMowChapterTableData(Chapter)!;
        var runs = new List<Run>();
        for (var seed = 1; seed <= times; seed++)
        {
            Chance.Seed(seed);
            MowManager.Data.MowWeaponType.Value = (int)(skill.WeaponType > 0 ? (Weapons)skill.WeaponType : Weapons.Arch);
            runs.Add(Run.Play(player, chapter, 0, (Companion(skill), Gift), (skill.GroupId, Gift)));
        }
        return runs;
    }

    // A heart needs something of its element, a heavy blow an eye for it. All others have the same beside them.
    private static int Companion(MowSkillTableData skill)
    {
        if (skill.GroupId == HeavyBlow) return SharpEye;
        var element = (MowAttributeType)skill.AttributeList.id switch
        {
            MowAttributeType.Attribute_AddPyroDamageRate => SkillDamageType.Pyro,
            MowAttributeType.Attribute_AddElectroDamageRate => SkillDamageType.Electro,
            MowAttributeType.Attribute_AddAnemoDamageRate => SkillDamageType.Anemo,
            MowAttributeType.Attribute_AddToxDamageRate => SkillDamageType.Tox,
            _ => SkillDamageType.Cryo,
        };
        return TableDataSystem.GetAllMowSkillTableData().First(row => row.DamageType == (int)element && row.WeaponType == 0 && row.GroupId != skill.GroupId).GroupId;
    }
}
