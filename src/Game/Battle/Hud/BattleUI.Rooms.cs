/*
 * Keeps what depends on the room up to date: place, gold, boss bar, wave counter and banners.
 * ShowRooms sets it all when the panel is shown, and OnEnterRoomHandler does so for the rooms that
 * follow; both rely on UpdateChapter, RefreshBossInfo and RefreshWaveRoom. CreateRooms runs once
 * before them, to hook up the boss bar and hide what not each room has. The first room of the main
 * mode is a case of its own, without place text or battle gold.
 */
using Zelk.Canvases;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The room: its number, its gold, its boss and its waves.</summary>
public partial class BattleUI
{
    private const int Gold = 1;
    private const int BossType = 5;
    private const float BannerSeconds = 1;
    private const float GoldScale = 0.45f;

    private Image chapterTextBG = null!;
    private Label chapterText = null!;
    private SceneObject goldBar = null!;
    private Label goldText = null!;
    private BattleWaveCtrl battleWave = null!;
    private ImageFillProgressBar bossHPSlider = null!;
    private Label bossHPSliderNameText = null!;
    private SceneObject waveEffect = null!;
    private SceneObject bossEffect = null!;
    private Label bossNameText = null!;
    private Image bossImage = null!;
    private SceneObject visitorHint = null!;

    // Its gold goes straight into the wallet.
    private static bool IsInFirstRoom => BattleManager.Mode == BattleMode.MainStage && BattleManager.RoomGenerate.ChapterIndex == 0;

    /// <summary>The first room is not counted.</summary>
    public virtual void UpdateChapter() =>
        ShowPlace(IsInFirstRoom ? "" : $"{BattleModel.ChapterIndex:D2}/{(MainStageModel.CurrentSubStageGameData?.ChapterCount ?? 1) - 1:D2}");

    public void OnEnterRoomHandler(Room room)
    {
        battleExpProgressBar.SceneObject.SetActive(false);
        // The total leaves out the first room: at chapter index 3 of a sub-stage with 11 chapters
        // the text is "03/10". Without data of a sub-stage the total is "00".
        UpdateChapter();
        RefreshBossInfo(room.IsBossRoom);
        RefreshWaveRoom(room.IsWaveRoom);
        visitorHint.SetActive(false);
        if (IsInFirstRoom) return;
        // The wallet's bar was opened for the first room by ShowRooms; from here on the battle's
        // own gold counter takes its place.
        if (UISystem.IsOpen<PlayerInfoPropsUI>()) UISystem.Hide<PlayerInfoPropsUI>();
        goldBar.SetActive(true);
    }

    /// <summary>A wave was announced.</summary>
    public void RefreshWave(Room room) => battleWave.SetWaveData(room);

    /// <summary>Says where the hero is; nothing hides it.</summary>
    protected void ShowPlace(string text)
    {
        chapterText.Text = text;
        chapterText.Enabled = chapterTextBG.Enabled = text.Length > 0;
    }

    private void CreateRooms()
    {
        bossHPSlider.Event_TransitionFinish += () =>
        {
            // Hidden when the movement to 0 has ended, not when the value is set, so the last blow
            // is still seen on the bar.
            if (bossHPSlider.Progress <= 0) bossHPSlider.SceneObject.SetActive(false);
        };
        battleWave.SceneObject.SetActive(false);
        waveEffect.SetActive(false);
        bossHPSlider.SceneObject.SetActive(false);
        bossEffect.SetActive(false);
    }

    private void ShowRooms()
    {
        var room = BattleManager.RoomGenerate.CurrentRoom;
        UpdateGold();
        UpdateChapter();
        RefreshBossInfo(room is { IsBossRoom: true });
        RefreshWaveRoom(room is { IsWaveRoom: true });
        // The wave may have been announced before this panel began to listen, so the counter is
        // filled by hand. A missing room counts as neither boss room nor wave room.
        if (room is { IsWaveRoom: true }) RefreshWave(room);
        goldBar.SetActive(!IsInFirstRoom);
        if (IsInFirstRoom) UISystem.Show<PlayerInfoPropsUI>()?.ShowOnlyGold();
    }

    // New players would leave without having met anybody.
    private void ShowVisitor() =>
        visitorHint.SetActive(MainStageModel.CurrentDifficulty == DifficultyLevel.Normal && MainStageModel.CurrentSubStageGameData is { StageID: 1 });

    private void UpdateGold() => goldText.Text = $"+{TextUtil.ToKMB(BattleModel.RewardGold)}";

    private void RefreshBossInfo(bool isBossRoom)
    {
        bossHPSlider.SceneObject.SetActive(isBossRoom);
        bossEffect.SetActive(false);
        // Ends here for ordinary rooms, and also when the boss has no row in the table, before its
        // name or picture is read.
        if (!isBossRoom || TableDataSystem.GetSingleUnitTableData(BattleModel.BossID) is not { } boss) return;
        // A movement left from an earlier boss is stopped first, or it could go on over the full
        // bar.
        bossHPSlider.Stop();
        bossHPSlider.SetProgressInstant(1);
        bossNameText.Text = bossHPSliderNameText.Text = TextSystem.GetText(boss.Name);
        bossImage.Sprite = SpriteAtlasSystem.GetCharacterIllustration(boss.ID);
        bossImage.SetNativeSize();
        // Bosses of another type get the bar, name and picture, but no warning sound and no
        // banner.
        if (boss.TypeID != BossType) return;
        SoundSystem.PlayOneShot("Battle_BossWarning");
        ShowBanner(bossEffect);
    }

    private void UpdateBossHP() => bossHPSlider.Progress = BattleModel.GetBossHPPercent();

    // The counter knows the first wave by now: it is announced before the room is entered.
    private void RefreshWaveRoom(bool isWaveRoom)
    {
        battleWave.SceneObject.SetActive(isWaveRoom);
        waveEffect.SetActive(false);
        if (!isWaveRoom) return;
        waveEffect.Parent!.SetActive(true);
        ShowBanner(waveEffect);
    }

    private static void ShowBanner(SceneObject banner)
    {
        // Ends the timer of an earlier showing, which would hide the banner too soon. It is found
        // by the banner that For binds it to below, so the two belong together.
        Tweening.Kill(banner);
        banner.SetActive(true);
        Tweening.After(BannerSeconds, () => banner.SetActive(false)).For(banner);
    }

    private void FlyGold(Vector3 from, int count)
    {
        // With the wallet's bar on screen, the gold is added when its flight arrives. Without the
        // bar there is nowhere to fly to, and it is added at once.
        if (UISystem.Get<PlayerInfoPropsUI>() is { } bar)
            TipFlyManager.PlayOneFly(Gold, count, from, bar.PlaceOf(Currency.Gold).Position, TipFlyType.Map2DToUI, Take, 1, GoldScale, GoldScale);
        else
            UserInfoModel.AddGold(count);

        static void Take(TipFlyMessage message) => UserInfoModel.AddGold(message.count);
    }
}
