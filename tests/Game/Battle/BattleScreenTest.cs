/*
 * Sets up a battle of the main mode from tables and messages built in code, with no need to play
 * through the lobby. The constructor loads tables, fills the hero, bag and battle models, starts
 * BattleManager on them and shows BattleUI last. Derived tests then act on Hero and use Await to
 * run frames until a panel opens.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Assets;
using Zelk.Game.Tests.Lobby;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Templates;

namespace Zelk.Game.Tests.Battle;

/// <summary>A hero in a battle of the main mode, with the screens over it and nobody to fight.</summary>
public abstract class BattleScreenTest : LobbyTest
{
    private static readonly string[] Tables =
    [
        "AttributeTableData", "BattleLevelUpTableData", "BuffTableData", "BulletTableData", "Drop_NewDrop", "HeroWeaponTableData", "Hero_Grow", "Hero_Hero",
        "Hero_Upgrade", "RuneSkillTableData", "SkillAloneTableData", "UnitTableData",
    ];

    protected BattleScreenTest()
    {
        // A name whose asset can't be loaded is passed over without an error.
        foreach (var name in Tables)
            if (AssetSystem.Load<TextAsset>(name) is { } table) Table(name, table.Text);
        TableDataSystem.UnloadAllTableData();
        GameNode.BattleDynamicUIContainer = (RectTransform)UISystem.CreateCanvas("Dynamic", 1001, takesInput: false).Transform;
        TipFlyManager.Init();
        GameFeatures.Start();
        GuideSystem.Stage = null;
        AssetSystem.Load<SceneObject>("RoomTileMap")!.Clone();
        // The current id must name a hero in the list, here 1006 in both places.
        HeroModel.Init(new HeroInfoNotify { CurHeroId = 1006, Hero = { new Hero { Id = 1006, Lv = 1 } } });
        SamplePlayer.Begin(12);
        BagModel.Initialize(new PropsPack { Equipments = { new ItemEquip { Id = 1, ItemId = 1010101, Count = 1, State = 1, Level = 1 } } });
        BattleModel.Initialize(0, 3, 1, 3, 1);
        BattleManager.Init(GameFramework.BattleMode.MainStage);
        BattleModel.RestoreUncompleteBattleData();
        Hero.UpdateSelectableSkillList();
        UISystem.Show<BattleUI>();
    }

    /// <summary>
    /// Read anew at each use, as the manager has no hero once a battle is left.
    /// </summary>
    protected static EntityHero Hero => BattleManager.HeroEntity!;

    /// <summary>Runs until a panel is open, or fails after some seconds.</summary>
    protected static void Await<T>() where T : BaseUI
    {
        // An open panel costs no frame; otherwise at most 600 are stepped.
        for (var i = 0; i < 600 && !UISystem.IsOpen<T>(); i++)
            Engine.StepFrames(1);
        Assert.True(UISystem.IsOpen<T>(), $"Waited in vain for {typeof(T).Name}");
    }
}
