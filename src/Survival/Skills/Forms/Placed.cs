namespace GameFramework;

/// <summary>One thing that is left where the hero stands.</summary>
public abstract class PlacedThing : MowHeroSkill
{
    public override void UseSkill()
    {
        base.UseSkill();
        Spawn(goUse, Here, Vector2.UnitY);
    }
}

/// <summary>A tower with beams of frost.</summary>
public sealed class MowHeroSkill_CryoTower : PlacedThing;

/// <summary>Ball lightning.</summary>
public sealed class MowHeroSkill_ElectroLight : PlacedThing;
