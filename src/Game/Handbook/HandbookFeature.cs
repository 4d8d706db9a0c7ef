/*
 * Ties the handbook to the rest of the game: four server messages feed MonsterBookModel, and the
 * lobby way and the module jump both open the same MonsterBookUI.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The handbook of what was defeated.</summary>
internal sealed class HandbookFeature : GameFeature
{
    public override void Register()
    {
        OnPush<AdvHandbookNotify>(MonsterBookModel.InitAdv);
        OnPush<AdvHandbookUpdateNotify>(MonsterBookModel.UpdateAdvBookNotify);
        OnPush<MowHandbookNotify>(MonsterBookModel.InitMow);
        OnPush<MowHandbookUpdateNotify>(MonsterBookModel.UpdateMowBookNotify);
        Way(LobbyWay.MonsterBook, static () => UISystem.Show<MonsterBookUI>());
        Serves(ModuleName.MonsterBook);
        Badges(RedDotDefine.MonsterBook);
        Jump(ModuleName.MonsterBook, static () => UISystem.Show<MonsterBookUI>());
    }
}
