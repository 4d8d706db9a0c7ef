/*
 * Wires the game together when the component starts, then drives the work of each frame. OnStarted
 * prepares the screens, lets the features register, ties network traffic to NetworkRequestingUI
 * and ends by showing the login; entering from there opens MainUI. OnUpdate advances the timers
 * before it looks at Escape and presses. The network handlers share the request sets that the
 * features fill.
 */
using Com.Zelk.Protocol;
using Zelk.Assets;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Inputs;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Finishes the start in the scene "Main", shows the login, and does each frame what belongs to no screen.</summary>
public sealed class GameLauncher : Component
{
    /// <inheritdoc cref="HeroInUI.FootHeight"/>
    public static float HeroFootPosYInUI => HeroInUI.instance?.FootHeight ?? 0;

    /// <summary>After the click sound of a press on something on the screen.</summary>
    public static event Action? Event_ClickedObject;

    /// <summary>Asked first when Escape or the phone's back key is pressed; false leaves it to the question whether to quit.</summary>
    public static Func<bool> BackKey { get; set; } = static () => false;

    static GameLauncher() => Statics.Register(typeof(GameLauncher), static () => BackKey = static () => false);

    protected override void OnStarted()
    {
        SceneObject.AddComponent<ApplicationEvent>();
        InitializeScreens();
        // Comes after the screens, so that orders given by features follow those of PanelOrders,
        // and before the network handlers are added, which read the sets filled here.
        GameFeatures.Start();
        ModuleUnlockSystem.Initialize();
        StartStep.Try(LoadBlockedWords);
        // The word list is an asset itself, so it is read again when assets are renewed.
        AssetSystem.Event_Renewed += LoadBlockedWords;
        StartStep.Try(SoundSystem.Initialize);
        NetworkSystem.OnBeforeSend += NetworkSystem_OnBeforeSend;
        NetworkSystem.OnAfterReceived += NetworkSystem_OnAfterReceived;
        NetworkSystem.OnRefused += NetworkSystem_OnRefused;
        WebRequestUtil.OnBeforeSend += NetworkRequestingUI.Show;
        WebRequestUtil.OnAfterReceived += NetworkRequestingUI.Hide;
        LoginModel.Event_Entered += static () => UISystem.Show<MainUI>();
        UISystem.Show<LoginUI>();
    }

    /// <summary>Makes panels, toasts and tips ready to be shown.</summary>
    public static void InitializeScreens()
    {
        PanelOrders.Register();
        TextSystem.Initialize();
        // A name that parses as a number, such as "12", is taken as an emoji's id; any other is
        // loaded as a sprite asset.
        RichText.FindSprite = static name => int.TryParse(name, out var emoji) ? SpriteAtlasSystem.GetEmoji(emoji) : AssetSystem.Load<Sprite>(name);
        UISystem.Initialize(static name => AssetSystem.Load<SceneObject>(name));
        GameNode.BattleDynamicUIContainer = (RectTransform)UISystem.CreateCanvas("DynamicUIContainer", 1001, takesInput: false).Transform;
        GameNode.TipsDynamicUIContainer = (RectTransform)UISystem.CreateCanvas("TipsDynamicUIContainer", 5000, takesInput: true).Transform;
        TipFlyManager.Init();
    }

    /// <summary>
    /// Without the asset an empty text is read, so Init is still called.
    /// </summary>
    private static void LoadBlockedWords() =>
        TextValidateUtil.Init(null, BlockedWords.Read(AssetSystem.Load<TextAsset>("DirtyWords")?.Text ?? ""));

    protected override void OnUpdate()
    {
        Debug.Update();
        TimerSystem.Update();
        Timer.Update();
        // The order counts, as the first to return true ends the chain: BackKey, then the host's
        // own dialog, then the game's quit panel. If neither of the first two takes it, a second
        // press closes that panel again.
        if (InputState.WasPressed(Key.Escape) && !BackKey() && !HostCallNative.ShowNativeQuitDialog())
        {
            if (UISystem.IsOpen<QuitGameUI>()) UISystem.Hide<QuitGameUI>();
            else UISystem.Show<QuitGameUI>();
        }
        if (PointerEvents.PressedThisFrame is { } pointer) PlayClickSound(pointer.Hit);
    }

    private static void PlayClickSound(SceneObject? hit)
    {
        // A press on nothing, or on an object tagged to be mute, ends here: it makes no sound and
        // raises no Event_ClickedObject either.
        if (!hit.IsAlive() || hit.Tag == "ClickSoundMute") return;
        var control = hit.GetComponentInParents<Selectable>();
        // A control that is not interactable sounds like blank ground, but the event below is
        // still raised.
        if (control is { IsInteractable: true }) SoundSystem.PlayClickButtonSound();
        else SoundSystem.PlayClickBlankSound();
        Event_ClickedObject.Raise();
    }

    private static void NetworkSystem_OnBeforeSend(GameProtocolNumber cmd, int sequenceNumber)
    {
        if (!GameFeatures.QuietRequests.Contains(cmd)) NetworkRequestingUI.Show(cmd);
    }

    /// <summary>
    /// Must pass over the same quiet requests as NetworkSystem_OnBeforeSend, so that each Hide
    /// answers a Show.
    /// </summary>
    private static void NetworkSystem_OnAfterReceived(GameProtocolNumber requestCMD, GameProtocolNumber responseCMD, int sequenceNumber)
    {
        // A push answers nobody.
        if (requestCMD != responseCMD && !GameFeatures.QuietRequests.Contains(requestCMD)) NetworkRequestingUI.Hide(requestCMD);
    }

    // Nobody waits for the others.
    private static void NetworkSystem_OnRefused(NetworkGameData data)
    {
        // The result is dropped; the call is made for what IsGranted itself does with a refusal.
        if (!GameFeatures.QuietRequests.Contains(data.reqCMD) && !GameFeatures.RenewedRequests.Contains(data.reqCMD)) data.IsGranted();
    }
}
