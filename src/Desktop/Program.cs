using Zelk.Assets;
using Zelk.Canvases;
using Zelk.Desktop;
using Zelk.Desktop.Looking;
using Zelk.Objects;
using Zelk.Templates;

var options = LookOptions.Read(args);
return new GameWindow(options).Run(Start) ? 0 : 1;

void Start()
{
    if (options.Open is not { } name) return;
    var template = AssetLookup.Get<SceneObject>(name) ?? throw new ArgumentException($"There is no template \"{name}\".");
    var opened = template.Clone();
    // A part of a screen is shown on a canvas of its own.
    if (opened.Transform is not RectTransform || opened.GetComponent<Canvas>() != null) return;
    var canvas = SceneObject.CreateRect("Canvas");
    canvas.AddComponent<Canvas>();
    opened.Transform.SetParent(canvas.Transform);
}
