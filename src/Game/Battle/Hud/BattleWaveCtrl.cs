using Zelk.Texts;

namespace GameFramework;

/// <summary>Counts the waves of a room, and the seconds to the next one.</summary>
public sealed class BattleWaveCtrl : Component
{
    private const int WaveText = 1051110;
    private const int LeftTimeText = 1051111;

    private Label waveText = null!;
    private Label leftTimeText = null!;
    private Room? room;
    private float timePassed;
    private int shownSeconds;

    /// <summary>A wave of this room begins.</summary>
    public void SetWaveData(Room room)
    {
        (this.room, timePassed, shownSeconds) = (room, 0, -1);
        waveText.Text = TextSystem.Format(WaveText, room.WaveIndex, room.Data.WaveCount);
        Refresh(0);
    }

    protected override void OnUpdate() => Refresh(Clock.Delta);

    private void Refresh(float delta)
    {
        if (room == null) return;
        SceneObject.SetActive(!room.IsLastWave);
        timePassed += delta;
        // Texts are made once a second, not once a frame.
        var seconds = Math.Max(0, (int)MathF.Ceiling(room.Data.WaveTime - timePassed));
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        leftTimeText.Text = TextSystem.Format(LeftTimeText, seconds);
    }
}
