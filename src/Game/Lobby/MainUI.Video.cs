using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The layer over everything that shows the opening film, and the way past it.</summary>
public sealed partial class MainUI
{
    private SceneObject videoCanvas = null!;
    private Image videoImage = null!;
    private SceneObject? videoPlayer;
    private Button skipVideoButton = null!;

    /// <summary>Seconds after the start of the game from which on the film can be skipped.</summary>
    [Authored] public float videoSkipTime;

    static MainUI() => Statics.Register(typeof(MainUI), static () => IsPlayingVideo = false);

    /// <summary>The tutorial waits while the film runs.</summary>
    public static bool IsPlayingVideo { get; set; }

    /// <summary>The film has come to its end.</summary>
    public void VideoPlayFinish() => OnSkipVideoButtonClick();

    public void OnSkipVideoButtonClick()
    {
        videoCanvas.SetActive(false);
        SoundSystem.Mute = false;
        if (videoPlayer.IsAlive()) videoPlayer.Destroy();
        videoImage.Enabled = false;
        IsPlayingVideo = false;
        LobbyPopups.ShowNext();
    }

    protected override void OnUpdate()
    {
        if (Clock.Time > videoSkipTime && !skipVideoButton.SceneObject.IsActive) skipVideoButton.SceneObject.SetActive(true);
    }

    private void CreateVideo()
    {
        skipVideoButton.OnClick.AddListener(OnSkipVideoButtonClick);
        skipVideoButton.SceneObject.SetActive(false);
        videoCanvas.SetActive(false);
    }
}
