/*
 * MonsterAI's states; six take their action from the monster's table row.
 */
namespace GameFramework;

public enum EntityAIState
{
    BeforeHit = 0,
    MainLoop = 1,
    Attack = 2,
    PerformSkill = 3,
    AfterAttack = 4,
    AfterSkill1 = 5,
    AfterSkill2 = 6,
    AfterSkill3 = 7,
    Dead = 8,
}
