/*
 * Checks the bars and the portrait that the lobby shares with other screens: saved and reverted
 * states, the room for names and the way to the next level. Each test begins a player at level 12,
 * shows MainUI and then changes the shared panels as a screen would.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Lobby;

public sealed class PlayerBarsTests : LobbyTest
{
    [Fact]
    public void Screens_that_close_in_turn_give_the_bars_back_as_they_found_them()
    {
        SamplePlayer.Begin(12);
        UISystem.Show<MainUI>();
        var bars = UISystem.Get<PlayerInfoPropsUI>()!;
        var lobby = Look();

        // Each SaveCurrentStatus keeps the state before the changes chained to it, and each
        // RevertLastStatus takes back the latest one kept. Three saves therefore need three
        // reverts to reach the lobby's state.
        bars.SaveCurrentStatus().SetPropsOrActionPointVisible(false, 1001).SetCoinVisible(true);
        var first = Look();
        Assert.Equal("coinBar propsBar goldBar diamondBar", first.Split('|')[0]);
        bars.SaveCurrentStatus().SetFullContentVisible(false).SetDiamondVisible(false);
        bars.SaveCurrentStatus().ShowOnlyGold().MoveDown();
        Assert.Equal("goldBar", Look().Split('|')[0]);

        bars.RevertLastStatus();
        bars.RevertLastStatus();
        Assert.Equal(first, Look());
        bars.RevertLastStatus();
        Assert.Equal(lobby, Look());
        // Nothing is left to take back, and a revert too many must change nothing.
        bars.RevertLastStatus();
        Assert.Equal(lobby, Look());

        // Joins the active bars, the item id, the position and the opacity in one text. IsShown
        // looks only at what is active, so content hidden by its opacity shows up in the last part
        // alone.
        string Look() => string.Join(' ', ((string[])["coinBar", "propsBar", "actionPointBar", "goldBar", "diamondBar"]).Where(IsShown))
            + $"|{bars.PropsID}|{bars.SceneObject.FindInTree("layerOut")!.Transform.LocalPosition}|{bars.SceneObject.FindChild("contentCG")!.GetComponent<Canvases.CanvasGroup>()!.Alpha}";
    }

    [Fact]
    public void The_lobby_shows_the_portrait_also_after_a_screen_that_has_not_given_it_back()
    {
        SamplePlayer.Begin(12);
        UISystem.Show<MainUI>();
        var head = UISystem.Get<PlayerInfoHeadUI>()!;
        head.SaveCurrentStatus().SetFullContentVisible(false);
        // The screen's saved state is never reverted, so showing MainUI again has to bring the
        // portrait back by itself.
        UISystem.HideAll();
        UISystem.Show<MainUI>();
        Assert.True(head.SceneObject.FindChild("contentCG")!.GetComponent<Canvases.CanvasGroup>()!.Interactable);
    }

    [Fact]
    public void A_thousand_names_for_new_players_fit_beside_the_portrait()
    {
        SamplePlayer.Begin(12);
        UISystem.Show<MainUI>();
        var place = UISystem.Get<PlayerInfoHeadUI>()!.SceneObject.FindChild("contentCG/playerNameText")!.GetComponent<Texts.Label>()!;
        // Each row pairs five first parts with five second parts, up to 25 names; the set drops
        // doubles, so the count below is of different names.
        var names = (from row in TableDataSystem.GetAllName_Name()
            from first in (string[])[row.fn1, row.fn2, row.fn3, row.fn4, row.fn5]
            from second in (string[])[row.sn1, row.sn2, row.sn3, row.sn4, row.sn5]
            select first + second).ToHashSet();

        Assert.True(names.Count >= 1000);
        Assert.All(names, name =>
        {
            // The label measures each name with its own font and size, so a change to the template
            // is checked too.
            place.Text = name;
            Assert.True(place.PreferredWidth <= place.Rect.Width, $"{name}: {place.PreferredWidth}");
        });
    }

    [Fact]
    public void The_way_to_the_next_level_follows_a_new_level_with_the_same_experience()
    {
        SamplePlayer.Begin(12);
        UISystem.Show<MainUI>();
        // The experience stays as it is and only the level changes, so an update that listens to
        // experience alone would leave the slider behind.
        UserInfoModel.SetLevelAndExp(13, UserInfoModel.LevelExp);
        // Gives the slider time to reach its new value before it is compared.
        Engine.StepFrames(100);
        Assert.Equal(UserInfoModel.LevelUpProgress, UISystem.Get<PlayerInfoHeadUI>()!.SceneObject.GetComponentInTree<Controls.Slider>()!.Value, 0.001f);
    }
}
