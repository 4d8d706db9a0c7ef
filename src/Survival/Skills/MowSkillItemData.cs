namespace GameFramework;

/// <summary>Whether a skill can awaken.</summary>
public enum SuperWeaponType
{
    Default = 0,
    Ready = 1,
    Already = 2,
}

/// <summary>A skill as it is owned, offered or won.</summary>
public sealed class MowSkillItemData
{
    public int SkillGroupId { get; set; }

    /// <summary>The row of the level at which it was learnt.</summary>
    public int SkillId { get; set; }

    /// <summary>0 while it isn't owned.</summary>
    public int SkillLevel { get; set; }

    /// <summary>It can awaken.</summary>
    public bool isMainSkill { get; set; }

    /// <summary>The passive skill that awakens it; 0 for none.</summary>
    public int LinkPassiveSkillGroup { get; set; }

    /// <summary>How many levels the wheel may still give it in this draw.</summary>
    public int UpgradeCount { get; set; }

    /// <summary>A meal, for when nothing is left to learn.</summary>
    public bool IsSpecialSkill { get; set; }

    /// <summary>The level that choosing it leads to.</summary>
    public int NextLevel => IsSpecialSkill ? SkillLevel : SkillLevel + 1;

    public SuperWeaponType IsCanSuper => (SuperWeaponType)Math.Clamp(SkillLevel - ConstManager.SuperWeaponReadyLevel + 1, 0, 2);
}

/// <summary>How likely a skill is offered.</summary>
public sealed record MowSkillWeight(int SkillGroupId, int Weight);
