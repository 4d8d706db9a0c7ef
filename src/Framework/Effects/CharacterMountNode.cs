using Zelk.Graphics.Models;

namespace GameFramework;

/// <summary>
/// Stands at the root of every figure and knows its places: where effects, bullets and weapons go. It shows hits as a white flash and
/// elements as a coloured rim.
/// </summary>
public class CharacterMountNode : PauseObject, IMountPoints
{
    private static readonly Element[] order = [Element.Ice, Element.Fire, Element.Thunder, Element.Poison, Element.Wind];

    private static readonly Color eliteRim = Of(0, 66, 255);

    private Color ownRim;

    /// <summary>The model's root, on the ground. What a model lacks is its own root.</summary>
    public Transform entityObject { get; private set; } = null!;

    public Transform headTop { get; private set; } = null!;

    public Transform bodyCenter { get; private set; } = null!;

    public Transform? leftHand { get; private set; }

    public Transform? rightHand { get; private set; }

    public List<Transform> bulletSpawns { get; } = [];

    /// <summary>Further points that can be hit.</summary>
    [Authored] public List<Transform> extraHitNode { get; set; } = [];

    /// <summary>Whoever owns the figure; the fight's units set themselves.</summary>
    public object? Owner { get; private set; }

    public IHitFlash? Flash { get; set; }

    /// <summary>Elites shimmer while no element colours them.</summary>
    public bool IsElite
    {
        get;
        set
        {
            field = value;
            UpdateElement();
        }
    }

    public Dictionary<Element, ElementData> ElementColor { get; } = new()
    {
        [Element.Ice] = new(Of(0, 181, 255)),
        [Element.Fire] = new(Of(255, 58, 0)),
        [Element.Thunder] = new(Of(255, 255, 0)),
        [Element.Poison] = new(Of(171, 255, 171)),
        [Element.Wind] = new(Of(0, 255, 58)),
    };

    public bool isShowHitEffect { get; set; }

    public float hitStartTime { get; set; }

    public Model? Model { get; private set; }

    /// <summary>An element that is on the figure.</summary>
    public sealed class ElementData(Color color)
    {
        public Color color { get; } = color;

        /// <summary>How many effects of the element there are.</summary>
        public int count { get; set; }
    }

    /// <param name="mountNodeIndex">1 the ground, 2 the body's middle, 3 and 4 the hands, 5 above the head, 6 where bullets leave.</param>
    /// <param name="bulletIndex">Which of the places that bullets leave from; they are taken in turn.</param>
    public Transform GetMountNode(int mountNodeIndex, int bulletIndex = 0)
    {
        switch (mountNodeIndex)
        {
            case 1: return entityObject;
            case 2: return bodyCenter;
            case 3: return leftHand ?? bodyCenter;
            case 4: return rightHand ?? bodyCenter;
            case 5: return headTop;
            case 6: return bulletSpawns.Count > 0 ? bulletSpawns[(int)((uint)bulletIndex % bulletSpawns.Count)] : bodyCenter;
            default:
                Debug.LogError("GetMountNode 未知参数：" + mountNodeIndex);
                return Transform;
        }
    }

    public void SetLocalPosition(float x, float z) => Transform.LocalPosition = new(x, 0, z);

    public void SetEntity(object? entity) => Owner = entity;

    public float GetBodyScale() => Transform.LocalScale.X;

    /// <summary>Starts a flash.</summary>
    public void Hitted() => (isShowHitEffect, hitStartTime) = (true, Updater.AliveTime);

    public override void UpdateProcess() => OnHittedColor();

    /// <summary>Shows how far the flash has gone.</summary>
    public virtual void OnHittedColor()
    {
        if (!isShowHitEffect) return;
        var time = Updater.AliveTime - hitStartTime;
        if (Model != null) Model.Flash = Flash?.GetHittedWhiteByTime(time) ?? 0;
        if (Flash?.IsHittedWhiteEnd(time) == false) return;
        isShowHitEffect = false;
        if (Model != null) Model.Flash = 0;
        UpdateElement();
    }

    /// <summary>Shows the first element that is on the figure.</summary>
    public void UpdateElement()
    {
        if (Model == null) return;
        Model.Rim = IsElite ? eliteRim : ownRim;
        foreach (var element in order)
            if (ElementColor[element].count >= 1)
            {
                Model.Rim = ElementColor[element].color;
                return;
            }
    }

    public void AddElement(Element type)
    {
        if (!ElementColor.TryGetValue(type, out var data)) return;
        data.count++;
        if (!isShowHitEffect) UpdateElement();
    }

    public void RemoveElement(Element type)
    {
        if (!ElementColor.TryGetValue(type, out var data)) return;
        data.count = Math.Max(data.count - 1, 0);
        if (!isShowHitEffect) UpdateElement();
    }

    public void ClearAllElement()
    {
        foreach (var data in ElementColor.Values)
            data.count = 0;
        UpdateElement();
    }

    protected override void OnCreated()
    {
        entityObject = Find("EntityObject") ?? Transform;
        headTop = Find("HeadTop") ?? Transform;
        bodyCenter = Find("BodyCenter") ?? Transform;
        (leftHand, rightHand) = (Find("L_Hand"), Find("R_Hand"));
        TransformUtil.RecursiveFindAllChild(Transform, "BulletSpawn", bulletSpawns);
        Model = SceneObject.GetComponentInTree<Model>();
        if (Model != null) ownRim = Model.Rim;
    }

    private Transform? Find(string name) => TransformUtil.RecursiveFindChild(Transform, name);

    private static Color Of(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);
}
