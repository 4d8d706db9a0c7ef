namespace GameFramework;

/// <summary>
/// The base of everything that works with the objects below its own: panels, pages, rows, widgets. Its fields take the objects of their
/// names when the template is built.
/// </summary>
public abstract class BindableBehaviour : Component;
