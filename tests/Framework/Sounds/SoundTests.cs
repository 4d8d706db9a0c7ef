/*
 * Checks the volume of music while it fades in, the link from the scene to the source that plays
 * it, and that new sound rows take effect after the assets are initialised again.
 */
using GameFramework;
using Zelk.Canvases;
using Zelk.Objects;
using Zelk.Sounds;
using Zelk.Tables;

namespace Zelk.Framework.Tests.Sounds;

public sealed class SoundTests : GameTest
{
    [Fact]
    public void Music_that_fades_in_ends_at_the_volume_of_that_moment()
    {
        AssetSystem.Initialize();
        var music = new SceneObject("music").AddComponent<GameAudioSource>();
        music.Play(new SoundTableData { AssetName = "Music_Lobby", SoundType = 1 }, fadeInTime: 1);
        var played = music.GetComponent<AudioSource>()!;
        Assert.Equal(0, played.Volume);

        for (var frame = 0; frame < 90; frame++)
        {
            // The target drops half a second into a fade of one second. The loop runs for 1.5 s,
            // so the fade is over by its end, and in no frame may the source be louder than the
            // current target.
            if (frame == 30) music.Volume = 0.2f;
            Engine.Step(1 / 60f);
            Assert.True(played.Volume <= music.Volume);
        }
        Assert.Equal(0.2f, played.Volume, 3);
    }

    [Fact]
    public void The_scene_knows_what_plays_the_music()
    {
        AssetSystem.Initialize();
        Assert.Null(GameNode.BackgroundMusic);
        SoundSystem.Initialize();
        SoundSystem.MusicVolume = 0.3f;

        Assert.Equal(0.3f, GameNode.BackgroundMusic!.Volume);
    }

    [Fact]
    public void An_update_is_heard_at_once()
    {
        AssetSystem.Initialize();
        // Built by hand, since no panel template is registered here; its name must equal the
        // TriggerUI of the row for the music to start.
        var screen = new SceneObject(nameof(SilentUI)).AddComponent<SilentUI>();
        screen.Name = nameof(SilentUI);
        screen.UICanvas = screen.SceneObject.AddComponent<Canvas>();
        // The old row is in place when the sound system starts. The row is then replaced, and only
        // ReInitialize tells the game so; a row kept from before would play Music_Lobby.
        Play("Music_Lobby");
        SoundSystem.Initialize();
        Play("Music_Login");
        AssetSystem.ReInitialize();
        UISystem.Show(screen);
        Assert.Equal("Music_Login", GameNode.BackgroundMusic!.Clip!.Name);

        void Play(string music) =>
            Table("SoundTableData", $$"""[{"ID":1,"TriggerUI":"{{nameof(SilentUI)}}","SoundType":1,"AssetName":"{{music}}"}]""");
    }

    private sealed class SilentUI : BaseUI;
}
