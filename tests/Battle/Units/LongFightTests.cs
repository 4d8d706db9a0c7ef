/*
 * Runs one minute of crowded, random fighting and looks for monsters that hang, broken positions
 * and logged errors. The action after each frame refills the room to 20, steers the hero and
 * inspects the monsters. What it finds stuck is kept in a text and judged at the end, whereas a
 * position that isn't finite fails at once.
 */
using System.Numerics;
using GameFramework;
using Zelk.Maths;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Units;

public sealed class LongFightTests : BattleTest
{
    [Fact]
    public void A_hero_fights_twenty_monsters_for_minutes_and_nothing_breaks_or_gets_stuck()
    {
        var seen = new Dictionary<EntityMonsterBase, (EntityAIState State, float Since)>();
        var kinds = TableDataSystem.GetAllUnitTableData().Where(static row => row.TypeID is 3 or 4).Select(static row => row.ID).ToArray();
        var (born, stuck) = (0, "");
        Hero.attackCtrl.Disabled = false;
        Hero.entityData.ApplyAttributes("HPMax", 3000);
        Hero.entityData.ApplyAttributes("Attack%", 20000);
        foreach (var debuff in (int[])[2001, 2002, 2004, 2005, 2006, 2007])
            Hero.AddDebuff(debuff);
        var way = Vector3.UnitX;

        Run(60, () =>
        {
            // The kinds are taken in turn, so once more are born than there are kinds, each has
            // appeared. The last assertion relies on this.
            while (EntityManager.GetAliveEntityCount() < 20)
                Monster(kinds[born++ % kinds.Length], Chance.Range(-8f, 8f), Chance.Range(-2f, 6f));
            if (Chance.Range(0, 60) == 0) way = Vector3.Transform(Vector3.UnitX, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Chance.Range(0f, MathF.Tau)));
            if (Clock.Frame / 120 % 2 == 0) Hero.moveCtrl.Moving(way);
            else Hero.moveCtrl.MoveEnd();
            if (Chance.Range(0, 200) == 0) ((HeroMoveController)Hero.moveCtrl).RollStart(way);
            foreach (var unit in EntityManager.MonsterList)
            {
                Assert.True(float.IsFinite(unit.Position.X + unit.Position.Y + unit.Position.Z));
                var monster = (EntityMonsterBase)unit;
                var state = monster.monsterAI.AIState;
                // The time is noted anew at each change of state, so it tells since when the
                // present state lasts. In the branch below, the "or" belongs to the pattern: the
                // six seconds apply to all three states.
                if (!seen.TryGetValue(monster, out var last) || last.State != state) seen[monster] = (state, Clock.Time);
                else if (state is EntityAIState.Attack or EntityAIState.PerformSkill or EntityAIState.Dead && Clock.Time - last.Since > 6)
                    stuck = $"{monster.unitID} stays in {state}, plays {monster.animatorCtrl.CurrentState}, {monster.logicState}, {monster.logicStackState}";
            }
        });

        Assert.Equal("", stuck);
        // Messages about missing resources or scripts are passed over. Of the rest, five at most
        // are shown.
        Assert.Equal("", string.Join('\n', Faults.Where(static fault => !fault.Contains("资源不存在") && !fault.Contains("未找到脚本")).Take(5)));
        Assert.True(Rules.Dead.Count > 20 && born > kinds.Length, $"{Rules.Dead.Count} of {born} fell");
    }
}
