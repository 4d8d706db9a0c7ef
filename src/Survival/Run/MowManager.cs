using Zelk.Graphics;
using Zelk.Templates;

namespace GameFramework;

/// <summary>
/// Runs the survival mode: builds a run, keeps its clock, zooms out as it goes on, and clears it away. It knows no screen; those follow
/// its events.
/// </summary>
public sealed partial class MowManager : Component
{
    private const string FieldTemplate = "SurvivalField";

    private static readonly string[] SheetNames =
    [
        "Monster_01", "Monster_02", "Monster_03", "Monster_04", "Monster_05", "Monster_06", "Monster_07",
        "Monster_09", "Monster_10", "Monster_11", "Monster_14", "Monster_15", "Monster_20",
    ];

    private static MowManager? instance;

    private readonly DataManager data = new();
    private SimpleInfiniteWorld? simpleWorld;
    private Camera? mowCamera;
    private MowCameraController? mowCameraController;
    private SceneObject? player;

    static MowManager() => Statics.Register(typeof(MowManager), static () => (instance, TriggerRefreshCameraSize) = (null, false));

    /// <summary>The ground, the hero and the camera stand.</summary>
    public static event Action? Event_OnStart;

    /// <summary>Everything of the run has gone.</summary>
    public static event Action? Event_OnEnd;

    /// <summary>The one there is: it comes with the field at its first use and stays.</summary>
    public static MowManager Instance
    {
        get
        {
            if (instance.IsAlive()) return instance;
            var made = AssetSystem.Load<SceneObject>(FieldTemplate)?.Clone() ?? new SceneObject(nameof(MowManager));
            made.Persist();
            return instance = made.GetComponent<MowManager>() ?? made.AddComponent<MowManager>();
        }
    }

    public static DataManager Data => Instance.data;

    /// <summary>Null where nobody looks, as in tests.</summary>
    public static Camera? MowCamera => Instance.mowCamera;

    /// <summary>Stops the run. It isn't counted: the last call wins.</summary>
    public static void GamePause()
    {
        GameLogic.SetStopped(true);
        MowInGameModel.IsGamePause = true;
    }

    public static void GamePlay()
    {
        GameLogic.SetStopped(false);
        MowInGameModel.IsGamePause = false;
    }

    public static void Clear() => Data.ResetGameData();

    public static void ManagerClear() => Data.ResetGameData();

    /// <summary>Begins a run in the chosen chapter.</summary>
    public void StartMowGame()
    {
        if (MowInGameModel.IsStartGame) EndMowGame();
        MowInGameModel.OnInit();
        GamePlay();
        data.ResetGameData();
        data.InitPool();
        mowCamera?.SceneObject.SetActive(true);
        InitGround();
        AnimationManager.Instance.InitAnimationInfo(SheetNames);
        CreatePlayer();
        InitCamera();
        Event_OnStart.Raise();
    }

    /// <summary>Clears the run away.</summary>
    public void EndMowGame()
    {
        data.ClearAllPool();
        if (simpleWorld != null) simpleWorld.Enabled = false;
        GameNode.MowRunRoot.SceneObject.Destroy();
        player?.Destroy();
        player = null;
        data.ResetGameData();
        mowCamera?.SceneObject.SetActive(false);
        cameraSizeTween?.Kill();
        cameraSizeTween = null;
        MowInGameModel.OnEndMowGameEvent();
        MowInGameModel.OnDeInit();
        GamePlay();
        Event_OnEnd.Raise();
    }

    protected override void OnCreated()
    {
        instance = this;
        simpleWorld = SceneObject.GetComponentInTree<SimpleInfiniteWorld>(includeInactive: true);
        mowCamera = SceneObject.FindInTree("MowCamera")?.GetComponent<Camera>();
        mowCamera?.SceneObject.SetActive(false);
        // Whoever stands lower on the screen stands in front.
        if (mowCamera != null) mowCamera.SortAxis = Vector3.UnitY;
        data.OnInit();
    }

    private void InitGround()
    {
        if (simpleWorld == null) return;
        var id = data.MowChapterIdSelect.Value;
        if (TableDataSystem.GetSingleMowChapterTableData(id) is not { } chapter)
        {
            Debug.LogError($"加载的章节数据为空，ID是{id}");
            return;
        }
        if (AssetSystem.Load<SceneObject>($"Mow_Ground_{id}") is not { } template)
        {
            Debug.LogError($"章节{id}没有地面");
            return;
        }
        simpleWorld.singleMapChunk = template;
        simpleWorld.ChunkSize = template.GetComponent<MowGround>()?.GetGroundSize() ?? default;
        if (chapter.Type is >= 1 and <= 3) (simpleWorld.IsAxisX, simpleWorld.IsAxisY) = (chapter.Type > 1, chapter.Type > 2);
        simpleWorld.Enabled = true;
        simpleWorld.OnInit();
    }

    private void CreatePlayer()
    {
        if (AssetSystem.Load<SceneObject>("MowPlayer") is not { } template) return;
        player = template.Clone(GameNode.MowRoot);
        simpleWorld?.SetPlayer(player.Transform);
        if (mowCamera == null) return;
        mowCameraController = mowCamera.GetComponent<MowCameraController>() ?? mowCamera.SceneObject.AddComponent<MowCameraController>();
        mowCameraController.SetTarget(player);
    }
}
