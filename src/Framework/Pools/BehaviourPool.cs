using Zelk.Templates;

namespace GameFramework;

/// <summary>A pool of clones of one template component, each on its own copy of the template's object.</summary>
public class BehaviourPool<T>(T template, Transform? parent, Transform? spawnContainer = null)
    : ScenePool<T>(template, template.SceneObject, parent, spawnContainer)
    where T : Component
{
    public override T CreateInstance() => Template.Clone(PoolContainer);

    private protected override SceneObject ObjectOf(T instance) => instance.SceneObject;
}
