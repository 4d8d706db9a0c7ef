using System.Collections;

namespace Zelk.Objects;

/// <summary>The components of an object in their order. Walking it allocates nothing and survives changes on the way.</summary>
public readonly struct ComponentList(List<Component> components) : IReadOnlyList<Component>
{
    public int Count => components.Count;

    public Component this[int index] => components[index];

    public Enumerator GetEnumerator() => new(components);

    IEnumerator<Component> IEnumerable<Component>.GetEnumerator() => components.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => components.GetEnumerator();

    public struct Enumerator(List<Component> components)
    {
        private int index = -1;

        public readonly Component Current => components[index];

        public bool MoveNext() => ++index < components.Count;
    }
}
