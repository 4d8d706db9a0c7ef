/*
 * Hooks the close mask and the two buttons of an item tip to virtual methods, which a derived tip
 * overrides to give them a meaning. By themselves the buttons do nothing and closing only hides
 * the tip. A derived tip has to call InitPanel before the buttons can answer, as PropsEquipTips
 * does at the start of Show.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The frame of a large item tip: what it is called, what it does, and two buttons whose meaning the screen decides.</summary>
public abstract class PropsTipsBase : BindableBehaviour
{
    private bool isInit;

    protected Image qualityImg = null!;
    protected Label propsName = null!;
    protected Label desc = null!;
    protected Button closeMask = null!;
    protected Button leftButton = null!;
    protected Button rightButton = null!;
    protected RectTransform tipsItemParent = null!;
    protected RectTransform buttonParent = null!;
    protected RectTransform descParent = null!;

    protected PropsBagData? propsData;

    public virtual void InitPanel()
    {
        // Show calls this each time, and a second set of listeners would make one click count
        // twice.
        if (isInit) return;
        isInit = true;
        closeMask.OnClick.AddListener(OnClickCloseButton);
        leftButton.OnClick.AddListener(OnClickLeftButton);
        rightButton.OnClick.AddListener(OnClickRightButton);
    }

    public virtual void RefreshButton() { }

    public virtual void OnClickLeftButton() { }

    public virtual void OnClickRightButton() { }

    public virtual void OnClickCloseButton() => SceneObject.SetActive(false);

    protected static void SetButton(Button button, bool isShown, int textID)
    {
        button.SceneObject.SetActive(isShown);
        // Inactive children are searched too, so a caption that is switched off is still found. A
        // hidden button keeps its old text.
        if (isShown && button.SceneObject.GetComponentInTree<Label>(includeInactive: true) is { } caption) TextSystem.SetText(caption, textID);
    }
}
