/*
 * Steers the hero and chooses skills, so that long runs can be played without a person. The caller
 * calls Steer before each frame; it weighs the foes in sight and sets the hero's direction and
 * angle. Skill choices come through static events instead, from the constructor until Dispose, and
 * so go on from one run to the next.
 */
using System.Numerics;
using GameFramework;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Survival.Tests;

/// <summary>Plays a run as somebody would who keeps away from the crowd, gathers orbs, and takes the first good card.</summary>
internal sealed class ScriptedPlayer : IDisposable
{
    private const float Sight = 3.2f;
    private const float Near = 1.2f;

    private int choices;
    private float fleeUntil;

    /// <param name="answersScreens">Chooses skills without seeing a card. With screens, who looks at those does it.</param>
    public ScriptedPlayer(bool answersScreens = true)
    {
        if (!answersScreens) return;
        MowPlayerProp.Event_OnLevelUp += Choose;
        MowWheelSkill.Event_OnFound += Spin;
    }

    public int Choices => choices;

    public void Dispose()
    {
        // The events are static: without this, a player whose test is over would go on choosing in
        // later runs.
        MowPlayerProp.Event_OnLevelUp -= Choose;
        MowWheelSkill.Event_OnFound -= Spin;
    }

    public void Steer()
    {
        if (MowPlayer.Default is not { } hero) return;
        var here = hero.Transform.Position.Flat();
        var (away, nearestFoe) = (Vector2.Zero, float.MaxValue);
        foreach (var enemy in All<MowEnemy>.Running)
        {
            var apart = here - enemy.Transform.Position.Flat();
            // The lower bound keeps the division below away from zero. Foes out of sight have no
            // say.
            if (apart.Length() is not (> 0.01f and < Sight and var distance)) continue;
            // Dividing by the cube leaves a push of one over the distance squared: 1 at one unit,
            // a quarter at two.
            away += apart / (distance * distance * distance);
            // Other types than soldiers count as one unit nearer, so the hero flees from them
            // sooner.
            nearestFoe = Math.Min(nearestFoe, distance - (enemy.MowEnemyType == MowEnemyType.Soldier ? 0 : 1));
        }
        // Who stands aims. Only what comes near is worth a step, and an orb when nobody is.
        var way = nearestFoe < Near || Clock.Time < fleeUntil ? away + Around(here) : nearestFoe > 1.9f ? ToolsUtil.Unit(Orb(here) - here) : Vector2.Zero;
        // Fleeing goes on for half a second after the last close foe, which keeps the hero from
        // wavering at the limit. Between 1.2 and 1.9 he stands.
        if (nearestFoe < Near) fleeUntil = Clock.Time + 0.5f;
        hero.Direction = ToolsUtil.Unit(way);
        // A hero who stands keeps his last angle.
        if (way != Vector2.Zero) hero.Angle = ToolsUtil.GetAngle(hero.Direction);
    }

    private static Vector2 Orb(Vector2 here)
    {
        // With no item within 8 units this returns the hero's own place, which makes the way zero.
        var (nearest, best) = (here, 8f);
        foreach (var item in All<BaseItem>.Running)
            if (Vector2.Distance(item.Transform.Position.Flat(), here) is var distance && distance < best)
                (nearest, best) = (item.Transform.Position.Flat(), distance);
        return nearest;
    }

    // In circles, and away from walls.
    private static Vector2 Around(Vector2 here)
    {
        var (sin, cos) = MathF.SinCos(Clock.Time * 0.5f);
        var way = new Vector2(sin, cos) * 0.7f;
        var type = MowInGameModel.curMowChapterTableData?.Type;
        // The fifth power keeps the sign and is slight until the wall is near: with 4.5 it is 0.03
        // at 2.25 and 1 at 4.5. Type 2 limits X only, type 3 both.
        if (type is 2 or 3) way.X -= MathF.Pow(here.X / (type == 2 ? 4.5f : 8.5f), 5);
        if (type == 3) way.Y -= MathF.Pow(here.Y / 8.5f, 5);
        return way;
    }

    private void Choose()
    {
        var skills = MowPlayer.Default!.SkillManager!;
        choices++;
        var offer = skills.GetSkillList();
        // A skill ready to awaken goes first, then a main skill, then whatever heads the offer,
        // which must not be empty.
        skills.UpgradeSkill(offer.Find(card => card.IsCanSuper == SuperWeaponType.Ready) ?? offer.Find(card => card.isMainSkill) ?? offer[0]);
    }

    private static void Spin()
    {
        var skills = MowPlayer.Default!.SkillManager!;
        foreach (var won in skills.OnRandomWheelSkill(1))
            skills.UpgradeSkill(won);
    }
}
