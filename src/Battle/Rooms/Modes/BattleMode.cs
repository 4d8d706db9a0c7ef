/*
 * Numbers the kinds of battle, with None as the default value.
 */
namespace GameFramework;


public enum BattleMode
{
    None = 0,
    MainStage = 1,
    Mow = 2,
    Dungeon = 3,
}
