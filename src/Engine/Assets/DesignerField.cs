/*
 * Wraps one reflected member as a getter, a setter and the limits of its attribute. DesignerType
 * makes these objects, and DesignerReader writes through SetValue, which checks the type, then the
 * limits, and only then stores. Copy goes straight to the setter, since its value comes from the
 * same field of another object.
 */
using System.Globalization;
using System.Reflection;

namespace Tallbrook.Engine.Assets;

/// <summary>One declared field or property that data may set.</summary>
public sealed class DesignerField
{
    private readonly Func<object?, object?> m_get;
    private readonly Action<object?, object?> m_set;
    private readonly DesignerAttribute m_limits;

    internal DesignerField(FieldInfo field, DesignerAttribute limits)
    {
        Name = field.Name;
        Type = field.FieldType;
        m_get = field.GetValue;
        m_set = field.SetValue;
        m_limits = limits;
    }

    internal DesignerField(PropertyInfo property, DesignerAttribute limits)
    {
        if (!property.CanRead || !property.CanWrite)
            throw new InvalidOperationException($"Data can't set {property.DeclaringType!.Name}.{property.Name}: it needs a getter and a setter.");
        Name = property.Name;
        Type = property.PropertyType;
        m_get = property.GetValue;
        // Without wrapping, a DesignerDataException thrown by a setter keeps its type, by which
        // the reader catches it.
        m_set = (owner, value) => property.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        m_limits = limits;
    }

    public string Name { get; }

    public Type Type { get; }

    public object? GetValue(object owner) => m_get(owner);

    /// <exception cref="DesignerDataException">The value has another type or lies outside the declared limits.</exception>
    public void SetValue(object owner, object? value)
    {
        // Null fits reference types and Nullable only. A boxed int fits an int? field as well,
        // since boxing drops the Nullable.
        if (value is null ? Type.IsValueType && Nullable.GetUnderlyingType(Type) is null : !Type.IsInstanceOfType(value))
            throw new DesignerDataException($"{value ?? "null"} is no {DesignerType.Describe(Type)}.");
        if (value is IConvertible and not (string or Enum or bool))
            CheckLimits(Convert.ToDouble(value, CultureInfo.InvariantCulture));
        m_set(owner, value);
    }

    internal void Copy(object from, object to) => m_set(to, DesignerType.CopyValue(m_get(from)));

    private void CheckLimits(double number)
    {
        // Both limits belong to the range: with Min 0 and Max 1, 1 passes and 1.5 throws.
        if (number < m_limits.Min || number > m_limits.Max)
            throw new DesignerDataException(string.Create(CultureInfo.InvariantCulture, $"{number} is not between {m_limits.Min} and {m_limits.Max}."));
    }
}
