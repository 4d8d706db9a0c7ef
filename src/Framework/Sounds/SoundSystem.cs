/*
 * Sorts the rows of the sound table into one lookup by panel name and four by number, then plays
 * from them through two pooled sources. Initialize takes the sources, subscribes to the panel and
 * asset events and reads the rows; while there are no sources, requests to play pass without
 * effect. A shown panel goes through ChooseRow to the music source, which fades the track in,
 * whereas ids of skills, bullets and attacks go through PlayOnce to the other source.
 */
namespace GameFramework;

/// <summary>
/// All sound of the game: one source for music, which follows the panels shown, and one for short sounds. Which sound answers what
/// stands in the sound table.
/// </summary>
public static class SoundSystem
{
    private const int TriggerSkill = 2;
    private const int TriggerBullet = 3;
    private const int TriggerAttack = 4;
    /// <summary>
    /// Parts the skill rows by their own ID, not by the skill's: row 2999 still goes to
    /// mowSkillSoundData, row 3000 to mainStageSkillSoundData.
    /// </summary>
    private const int LastMowSkillRow = 2999;

    /// <summary>
    /// Keyed by TriggerUI, with the rows of a panel in table order. A list is created only together
    /// with its first row, so rows[0] in ChooseRow finds one.
    /// </summary>
    private static readonly Dictionary<string, List<SoundTableData>> uiSoundData = [];
    private static readonly Dictionary<int, SoundTableData> mowSkillSoundData = [];
    private static readonly Dictionary<int, SoundTableData> mainStageSkillSoundData = [];
    private static readonly Dictionary<int, SoundTableData> bulletSoundData = [];
    private static readonly Dictionary<int, SoundTableData> attackSoundData = [];
    private static GameAudioSource? bgmAudioSource;
    private static GameAudioSource? normalAudioSource;
    /// <summary>
    /// Both volumes are kept here as well as in the sources, so a value set before Initialize isn't
    /// lost.
    /// </summary>
    private static float musicVolume;
    private static float soundVolume;

    static SoundSystem() => Statics.Register(typeof(SoundSystem), () =>
    {
        ForgetRows();
        bgmAudioSource = normalAudioSource = null;
        musicVolume = soundVolume = 0;
        ChooseRow = static (_, rows) => rows[0];
    });

    /// <summary>Chooses among the rows of a panel, or none. Battle panels have one for each stage and put their own choice before this one.</summary>
    public static Func<BaseUI, List<SoundTableData>, SoundTableData?> ChooseRow { get; set; } = static (_, rows) => rows[0];

    public static float MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = value;
            if (bgmAudioSource.IsAlive()) bgmAudioSource.Volume = value;
        }
    }

    public static float SoundVolume
    {
        get => soundVolume;
        set
        {
            soundVolume = value;
            if (normalAudioSource.IsAlive()) normalAudioSource.Volume = value;
        }
    }

    public static bool Mute
    {
        // Asks the music source alone, and is false while there is none.
        get => bgmAudioSource is { Mute: true };
        set
        {
            if (bgmAudioSource.IsAlive()) bgmAudioSource.Mute = value;
            if (normalAudioSource.IsAlive()) normalAudioSource.Mute = value;
        }
    }

    public static void Initialize()
    {
        // Without the template nothing is subscribed and no row is read, so the game runs on
        // without sound.
        if (AssetSystem.Load<GameAudioSource>(nameof(GameAudioSource)) is not { } template) return;
        var pool = new BehaviourPool<GameAudioSource>(template, GameNode.PoolRoot);
        bgmAudioSource = pool.GetInstance();
        bgmAudioSource.SceneObject.Name = GameNode.MusicManager;
        normalAudioSource = pool.GetInstance();
        // Assigning a volume to itself matters here: the setter hands the remembered value to the
        // source just taken from the pool.
        MusicVolume = musicVolume;
        SoundVolume = soundVolume;
        UISystem.Event_UIShow += UISystem_Event_UIShow;
        // Renewed assets may bring another table, so the lookups are built again.
        AssetSystem.Event_Renewed += ReadRows;
        ReadRows();
    }

    public static void PlayClickButtonSound() => normalAudioSource.OrNull()?.PlayOneShot("UI_DianJiAnNiu");

    /// <summary>Plays a sound that no table row triggers, such as a reward's jingle.</summary>
    public static void PlayOneShot(string assetName) => normalAudioSource.OrNull()?.PlayOneShot(assetName);

    public static void PlayClickBlankSound() => normalAudioSource.OrNull()?.PlayOneShot("UI_DianJiKongBai");

    public static void PlayMowPerformSkillSound(int mowSkillID)
    {
        // An id without a row of its own is tried once more without its last digit, so 1203 falls
        // back to 120. If that is missing too, PlayOnce plays nothing.
        if (!mowSkillSoundData.ContainsKey(mowSkillID)) mowSkillID /= 10;
        PlayOnce(mowSkillSoundData, mowSkillID);
    }

    public static void PlayPerformSkillSound(int skillID) => PlayOnce(mainStageSkillSoundData, skillID);

    public static void PlayAttackSound(int unitID) => PlayOnce(attackSoundData, unitID);

    public static void PlayBulletHitSound(int bulletID) => PlayOnce(bulletSoundData, bulletID);

    private static void ReadRows()
    {
        // Register only adds, so without this a second reading would double the panel rows and
        // keep the old rows for known numbers.
        ForgetRows();
        foreach (var row in TableDataSystem.GetAllSoundTableData())
            Register(row);
    }

    private static void ForgetRows()
    {
        uiSoundData.Clear();
        foreach (var data in new[] { mowSkillSoundData, mainStageSkillSoundData, bulletSoundData, attackSoundData })
            data.Clear();
    }

    private static void Register(SoundTableData row)
    {
        // A row that names a panel is filed only under it; its TriggerTime is not looked at.
        if (!string.IsNullOrEmpty(row.TriggerUI))
        {
            if (!uiSoundData.TryGetValue(row.TriggerUI, out var rows)) uiSoundData[row.TriggerUI] = rows = [];
            rows.Add(row);
            return;
        }
        var data = row.TriggerTime switch
        {
            TriggerAttack => attackSoundData,
            TriggerBullet => bulletSoundData,
            TriggerSkill => row.ID > LastMowSkillRow ? mainStageSkillSoundData : mowSkillSoundData,
            _ => null,
        };
        // Where two rows share a TriggerValue within one lookup, the first in the table wins. A
        // row with another TriggerTime has no lookup and is dropped.
        data?.TryAdd(row.TriggerValue, row);
    }

    private static void PlayOnce(Dictionary<int, SoundTableData> data, int id)
    {
        if (data.TryGetValue(id, out var row)) normalAudioSource.OrNull()?.PlayOneShot(row);
    }

    private static void UISystem_Event_UIShow(BaseUI ui)
    {
        // A panel without rows, or one for which ChooseRow returns null, leaves the present music
        // playing.
        if (!bgmAudioSource.IsAlive() || !uiSoundData.TryGetValue(ui.Name, out var rows) || ChooseRow(ui, rows) is not { } row) return;
        // A track that plays already goes on.
        if (bgmAudioSource.ClipName != row.AssetName) bgmAudioSource.Play(row, 1);
        Debug.Log("UI打开时播放声音：" + row.AssetName);
    }
}
