using System.Reflection;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>A field or property of a component that templates set and clones take over.</summary>
internal abstract class AuthoredMember(MemberInfo member, Type type)
{
    public string Name { get; } = member.Name;

    public Type Type { get; } = type;

    /// <summary>Whether values may point into the tree and must point into the copy after cloning.</summary>
    public bool RefersToTree { get; } = TreeReferences.MayHold(type);

    public static AuthoredMember Of(MemberInfo member) => member switch
    {
        PropertyInfo property => (AuthoredMember)Activator.CreateInstance(
            typeof(AuthoredProperty<,>).MakeGenericType(property.DeclaringType!, property.PropertyType), property)!,
        FieldInfo field => new AuthoredField(field),
        _ => throw new ArgumentException(member.Name),
    };

    public abstract object? Get(Component from);

    public abstract void Set(Component to, object? value);

    /// <summary>Takes over a value that needs no pointing anew.</summary>
    public abstract void Copy(Component from, Component to);

    private sealed class AuthoredField(FieldInfo field) : AuthoredMember(field, field.FieldType)
    {
        public override object? Get(Component from) => field.GetValue(from);

        public override void Set(Component to, object? value) => field.SetValue(to, value);

        public override void Copy(Component from, Component to) => field.SetValue(to, field.GetValue(from));
    }

    // Typed delegates: cloning a screen copies thousands of values and should box none of them.
    private sealed class AuthoredProperty<TOwner, TValue>(PropertyInfo property) : AuthoredMember(property, typeof(TValue))
        where TOwner : Component
    {
        private readonly Func<TOwner, TValue> get = property.GetGetMethod(true)!.CreateDelegate<Func<TOwner, TValue>>();
        private readonly Action<TOwner, TValue> set = property.GetSetMethod(true)!.CreateDelegate<Action<TOwner, TValue>>();

        public override object? Get(Component from) => get((TOwner)from);

        public override void Set(Component to, object? value) => set((TOwner)to, (TValue)value!);

        public override void Copy(Component from, Component to) => set((TOwner)to, get((TOwner)from));
    }
}
