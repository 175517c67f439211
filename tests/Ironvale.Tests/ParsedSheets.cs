/*
 * Gives the tests' DesignTables their parser before any test runs. Use is called when the assembly
 * loads and makes DesignTables.Parse look up the sheet by row type and content hash, read it with
 * Nrbf.Read if it is new, and return a deep copy. Copy recurses through lists, arrays and fields,
 * and shares only strings, primitives and enums, which cannot be changed.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;

namespace Ironvale.Tests;

/// <summary>
/// Parses each design sheet once for all tests of this process. Every game and server gets copies of the rows, which it may change; the
/// originals never leave this class.
/// </summary>
internal static class ParsedSheets
{
    /// <summary>
    /// DeclaredOnly makes each type yield its own fields alone. FindParts walks the base types
    /// itself, since reflection on a derived type leaves out their private fields.
    /// </summary>
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type Type, string Hash), object> s_Originals = [];
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> s_Parts = [];

    private static readonly Func<object, object> s_CopyFields =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    [ModuleInitializer]
    internal static void Use() => DesignTables.Parse = static (type, bytes) =>
        Copy(s_Originals.GetOrAdd((type, Convert.ToHexString(SHA256.HashData(bytes))), static (key, bytes) => Nrbf.Read(key.Type, bytes), bytes));

    private static object Copy(object original)
    {
        if (original is string || original.GetType().IsPrimitive || original.GetType().IsEnum)
            return original;

        // Lists are rebuilt through Add, so the type needs a parameterless constructor and the
        // items must not be null.
        if (original is IList and not Array)
        {
            var list = (IList)Activator.CreateInstance(original.GetType())!;
            foreach (object item in (IList)original)
                list.Add(Copy(item));
            return list;
        }

        object copy = s_CopyFields(original);
        if (copy is Array array)
            CopyItems(array);
        else
        {
            foreach (FieldInfo part in s_Parts.GetOrAdd(original.GetType(), FindParts))
            {
                if (part.GetValue(original) is { } value)
                    part.SetValue(copy, Copy(value));
            }
        }

        return copy;
    }

    private static void CopyItems(Array array)
    {
        // The shallow clone already has its own slots, so an array of int or string is finished
        // here; only other items need copies.
        if (!IsShareable(array.GetType().GetElementType()!))
        {
            for (int i = 0; i < array.Length; i++)
                array.SetValue(array.GetValue(i) is { } item ? Copy(item) : null, i);
        }
    }

    /// <summary>The fields whose values would otherwise be shared by all copies.</summary>
    private static FieldInfo[] FindParts(Type? type) =>
        type == null ? [] : [.. type.GetFields(OWN).Where(static field => !IsShareable(field.FieldType)), .. FindParts(type.BaseType)];

    private static bool IsShareable(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);
}
