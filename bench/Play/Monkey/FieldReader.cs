/*
 * Flattens an object graph into pairs of path and value by reflection, so that two states can be
 * compared path by path. The public Read starts with the fields of the root, and the private one
 * calls itself for what they hold until it meets a value to list or to drop. ReadItem gives the
 * entries of a list a key from their own data, while FieldsOf and NameOf decide which fields count
 * and how they appear in a path.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Ironvale.Bench.Play;

/// <summary>Lists everything that an object of the game holds, by path. Default values are left out.</summary>
internal static class FieldReader
{
    private const BindingFlags OWN_FIELDS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IEnumerable<(string Path, object Value)> Read(object root) =>
        FieldsOf(root.GetType()).SelectMany(field => Read($"{root.GetType().Name}.{NameOf(field)}", field.GetValue(root)));

    private static IEnumerable<(string Path, object Value)> Read(string path, object? value)
    {
        switch (value)
        {
            // The order of the cases matters: enums come before the test for defaults, so one with
            // the value zero is still listed, and text has to be caught as IConvertible before
            // IEnumerable would split it into characters.
            case null or false or "" or Delegate or Component or SceneObject or Sprite or Type:
                return [];
            case Enum:
                return [(path, value)];
            case SafeTimer timer:
                return Read(path, timer.GetRemainingTime());
            case ValueType when value.Equals(Activator.CreateInstance(value.GetType())):
                return [];
            case IConvertible or Vector3:
                return [(path, value)];
            case IDictionary entries:
                return entries.Keys.Cast<object>().SelectMany(key => Read($"{path}[{key}]", entries[key]));
            // The index is taken before empty slots are dropped, so a value in slot 3 keeps [3]
            // even if slots 0 to 2 are empty.
            case Array slots:
                return slots.Cast<object?>().Index().SelectMany(slot => Read($"{path}[{slot.Index}]", slot.Item));
            case IEnumerable items:
                return items.Cast<object?>().SelectMany(item => ReadItem(path, [.. Read("", item)]));
            default:
                IEnumerable<FieldInfo> fields = FieldsOf(value.GetType());
                return (IsRow(value) ? fields.Take(1) : fields).SelectMany(field => Read($"{path}.{NameOf(field)}", field.GetValue(value)));
        }
    }

    /// <summary>The order of a list has no meaning.</summary>
    private static IEnumerable<(string Path, object Value)> ReadItem(string path, (string Path, object Value)[] item)
    {
        // Only a direct field, with one dot in its path, can be the key; without one ending in
        // "id" the first listed field serves. An item with Id 7 and Count 3 becomes Items[7].Id
        // and Items[7].Count wherever it stands in the list.
        object key = item.FirstOrDefault(
            static field => field.Path.Count('.') == 1 && field.Path.EndsWith("id", StringComparison.OrdinalIgnoreCase), item.FirstOrDefault()).Value;
        return item.Select(field => ($"{path}[{key}]{field.Path}", field.Value));
    }

    /// <summary>The rows of design tables never change.</summary>
    private static bool IsRow(object value) => value.GetType().Assembly == typeof(DesignTables).Assembly;

    /// <summary>Those of the base classes come first.</summary>
    private static IEnumerable<FieldInfo> FieldsOf(Type type) =>
        type.Assembly == typeof(Host).Assembly || type == typeof(object) ? [] : FieldsOf(type.BaseType!).Concat(type.GetFields(OWN_FIELDS));

    /// <summary>The field of an automatic property is called "&lt;Name&gt;k__BackingField".</summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.Split('<', '>') is [_, { Length: > 0 } property, _] ? property
        : field.Name.StartsWith("m_", StringComparison.Ordinal) ? field.Name[2..]
        : field.Name;
}
