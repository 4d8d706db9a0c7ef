namespace Zelk.Objects;

/// <summary>The children of a transform in drawing order. Walking it allocates nothing and survives changes on the way.</summary>
public readonly struct ChildList(List<Transform> children)
{
    public int Count => children.Count;

    public Transform this[int index] => children[index];

    public Enumerator GetEnumerator() => new(children);

    public struct Enumerator(List<Transform> children)
    {
        private int index = -1;

        public readonly Transform Current => children[index];

        public bool MoveNext() => ++index < children.Count;
    }
}
