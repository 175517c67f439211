/*
 * Turns an object graph into the .NET binary format whose record types come from
 * System.Formats.Nrbf. Write works through a queue from the root: WriteObject picks the array or
 * class form, and WriteMember writes values and strings in place but only a reference for other
 * objects, which it queues when it first meets them. IdOf gives out the ids that link the records,
 * and the first object of a type carries the description that later ones refer to. This state is
 * never reset, so one instance serves one graph.
 */
using System.Collections;
using System.Formats.Nrbf;
using System.Reflection;
using System.Text;

namespace Ironvale;

/// <summary>Writes an object graph as a stream of binary records. Each object is written once, including strings.</summary>
internal sealed class NrbfWriter(Stream stream)
{
    private const byte PRIMITIVE_INT32 = 8;

    /// <summary>
    /// Leaves the stream open, since the caller owns it.
    /// </summary>
    private readonly BinaryWriter m_Out = new(stream, Encoding.UTF8, true);
    private readonly Dictionary<object, int> m_Ids = new(new SameObjectOrText());
    private readonly Dictionary<Type, int> m_Classes = [];
    private readonly Dictionary<Assembly, int> m_Libraries = [];
    /// <summary>
    /// Objects that a written record refers to but whose own records are still to come.
    /// </summary>
    private readonly Queue<object> m_Waiting = [];
    private int m_LastId;

    /// <summary>
    /// These numbers go into the stream and are fixed by the format, so they can't be renumbered.
    /// </summary>
    private enum Kind : byte
    {
        Primitive = 0,
        String = 1,
        Anything = 2,
        SystemClass = 3,
        Class = 4,
        StringArray = 6,
        PrimitiveArray = 7,
    }

    public void Write(object root)
    {
        WriteHeader(IdOf(root, out _));
        m_Waiting.Enqueue(root);
        // A queue instead of recursion keeps one object's record from starting inside another's,
        // and long chains from exhausting the stack. Cycles end because WriteMember queues an
        // object only when it has just got its id.
        while (m_Waiting.TryDequeue(out object? next))
            WriteObject(next);
        Start(SerializationRecordType.MessageEnd);
    }

    private void WriteHeader(int rootId)
    {
        Start(SerializationRecordType.SerializedStreamHeader);
        m_Out.Write(rootId);
        m_Out.Write(-1);
        m_Out.Write(1);
        m_Out.Write(0);
    }

    private void WriteObject(object value)
    {
        switch (value)
        {
            // Arrays have to come before IList, which they implement too.
            case Array array:
                WriteArray(array);
                break;
            case IDictionary map:
                // An entry is split over two arrays: the key at index i belongs to the value at
                // index i.
                WriteClass(map, [("Keys", ToArray(map.Keys, map.GetType(), 0)), ("Values", ToArray(map.Values, map.GetType(), 1))]);
                break;
            case IList list:
                // The names are those of private fields of the generic List. The array is cut to
                // Count: a list of 3 with room for 4 yields 3 items and a _size of 3.
                WriteClass(list, [("_items", ToArray(list, list.GetType(), 0)), ("_size", list.Count), ("_version", 0)]);
                break;
            default:
                WriteClass(value, [.. NrbfFields.Of(value.GetType()).Select(field => (field.Name, ValueOf(field, value)))]);
                break;
        }
    }

    /// <summary>A null value still has a type, which the class record needs.</summary>
    private static object ValueOf(FieldInfo field, object owner) =>
        field.FieldType == typeof(object) ? new Loose(field.GetValue(owner)) : field.GetValue(owner) ?? new Missing(field.FieldType);

    /// <summary>
    /// Needs a collection whose own type has the generic arguments: 0 for a list's items or a map's
    /// keys, 1 for a map's values. A class without them fails at the index.
    /// </summary>
    private static Array ToArray(ICollection items, Type collection, int argument)
    {
        var array = Array.CreateInstance(collection.GetGenericArguments()[argument], items.Count);
        items.CopyTo(array, 0);
        return array;
    }

    private void WriteClass(object owner, (string Name, object Value)[] members)
    {
        Type type = owner.GetType();
        int id = IdOf(owner, out _);
        // Later objects of a type give just their id and that of the described one. They are read
        // by its description, so their members need the same order and types.
        if (m_Classes.TryGetValue(type, out int described))
        {
            Start(SerializationRecordType.ClassWithId);
            m_Out.Write(id);
            m_Out.Write(described);
        }
        else
        {
            m_Classes.Add(type, id);
            Describe(type, id, members);
        }

        foreach ((_, object value) in members)
            WriteMember(value);
    }

    private void Describe(Type type, int id, (string Name, object Value)[] members)
    {
        Type[] types = [.. members.Select(member => TypeOf(member.Value))];
        bool system = IsSystem(type);
        int library = system ? 0 : LibraryOf(type);
        // LibraryOf may write a record of its own, so it has to run before this record starts.
        // WriteTypeInfo then finds the ids in m_Libraries.
        foreach (Type member in types.Where(member => KindOf(member) == Kind.Class))
            LibraryOf(member);

        Start(system ? SerializationRecordType.SystemClassWithMembersAndTypes : SerializationRecordType.ClassWithMembersAndTypes);
        m_Out.Write(id);
        m_Out.Write(NameOf(type));
        m_Out.Write(members.Length);
        foreach ((string name, _) in members)
            m_Out.Write(name);
        // The format wants the kinds of all members first and then the details of all, hence two
        // loops.
        foreach (Type member in types)
            m_Out.Write((byte)KindOf(member));
        foreach (Type member in types)
            WriteTypeInfo(member);
        if (!system)
            m_Out.Write(library);
    }

    private static Type TypeOf(object member) => member switch
    {
        Missing missing => missing.Type,
        Loose => typeof(object),
        _ => member.GetType(),
    };

    private void WriteMember(object? value)
    {
        switch (value)
        {
            case null or Missing:
                Start(SerializationRecordType.ObjectNull);
                break;
            case string text:
                WriteText(text);
                break;
            case Loose loose:
                WriteLoose(loose.Value);
                break;
            // Must precede ValueType, because a boxed enum is one too and WritePrimitive has no
            // case for it. A value beyond the range of int throws an OverflowException.
            case Enum:
                m_Out.Write(Convert.ToInt32(value));
                break;
            case ValueType:
                WritePrimitive(value);
                break;
            default:
                int id = IdOf(value, out bool first);
                Start(SerializationRecordType.MemberReference);
                m_Out.Write(id);
                if (first)
                    m_Waiting.Enqueue(value);
                break;
        }
    }

    /// <summary>In an untyped slot, a primitive is written with its type code.</summary>
    private void WriteLoose(object? value)
    {
        // Gives the reader the type that the slot lacks. An enum gets the code of Int32, so its
        // own type isn't kept. Strings, nulls and references have records that identify
        // themselves.
        if (value is ValueType)
        {
            Start(SerializationRecordType.MemberPrimitiveTyped);
            m_Out.Write(PrimitiveCode(value.GetType()));
        }

        WriteMember(value);
    }

    private void WriteText(string text)
    {
        // The second occurrence of equal text becomes a reference, even if it is another instance.
        int id = IdOf(text, out bool first);
        Start(first ? SerializationRecordType.BinaryObjectString : SerializationRecordType.MemberReference);
        m_Out.Write(id);
        if (first)
            m_Out.Write(text);
    }

    private void WriteArray(Array array)
    {
        Type element = array.GetType().GetElementType()!;
        int id = IdOf(array, out _);
        if (element == typeof(string))
            StartArray(SerializationRecordType.ArraySingleString, id, array.Length);
        else if (element.IsPrimitive || element.IsEnum)
        {
            StartArray(SerializationRecordType.ArraySinglePrimitive, id, array.Length);
            m_Out.Write(PrimitiveCode(element));
        }
        else
            StartObjectArray(element, id, array.Length);

        foreach (object? item in array)
            WriteMember(element == typeof(object) ? new Loose(item) : item);
    }

    private void StartArray(SerializationRecordType record, int id, int length)
    {
        Start(record);
        m_Out.Write(id);
        m_Out.Write(length);
    }

    private void StartObjectArray(Type element, int id, int length)
    {
        if (!IsSystem(element))
            LibraryOf(element);
        Start(SerializationRecordType.BinaryArray);
        m_Out.Write(id);
        m_Out.Write((byte)BinaryArrayKind.Single);
        m_Out.Write(1);
        m_Out.Write(length);
        m_Out.Write((byte)KindOf(element));
        WriteTypeInfo(element);
    }

    private void WriteTypeInfo(Type type)
    {
        // String, Anything and StringArray are complete with their kind, so nothing follows for
        // them.
        switch (KindOf(type))
        {
            case Kind.Primitive:
                m_Out.Write(PrimitiveCode(type));
                break;
            case Kind.PrimitiveArray:
                m_Out.Write(PrimitiveCode(type.GetElementType()!));
                break;
            case Kind.SystemClass:
                m_Out.Write(NameOf(type));
                break;
            case Kind.Class:
                m_Out.Write(NameOf(type));
                m_Out.Write(LibraryOf(type));
                break;
        }
    }

    private void WritePrimitive(object value)
    {
        // Takes the same types as PrimitiveCode, enums aside. A new type needs a case in both, or
        // it throws in one of them.
        switch (value)
        {
            case bool flag:
                m_Out.Write(flag);
                break;
            case byte number:
                m_Out.Write(number);
                break;
            case int number:
                m_Out.Write(number);
                break;
            case long number:
                m_Out.Write(number);
                break;
            case ulong number:
                m_Out.Write(number);
                break;
            case float number:
                m_Out.Write(number);
                break;
            default:
                throw new NotSupportedException($"{value.GetType()} can't be serialized");
        }
    }

    private static byte PrimitiveCode(Type type) =>
        type.IsEnum ? PRIMITIVE_INT32
        : type == typeof(bool) ? (byte)1
        : type == typeof(byte) ? (byte)2
        : type == typeof(int) ? PRIMITIVE_INT32
        : type == typeof(long) ? (byte)9
        : type == typeof(float) ? (byte)11
        : type == typeof(ulong) ? (byte)16
        : throw new NotSupportedException($"{type} can't be serialized");

    /// <summary>
    /// The order matters: string, object and int would otherwise pass as SystemClass. An int[] is a
    /// PrimitiveArray, but an int[][] is a SystemClass, as its element isn't Primitive.
    /// </summary>
    private static Kind KindOf(Type type) =>
        type == typeof(string) ? Kind.String
        : type == typeof(object) ? Kind.Anything
        : type.IsPrimitive || type.IsEnum ? Kind.Primitive
        : type == typeof(string[]) ? Kind.StringArray
        : type.IsArray && KindOf(type.GetElementType()!) == Kind.Primitive ? Kind.PrimitiveArray
        : IsSystem(type) ? Kind.SystemClass
        : Kind.Class;

    /// <summary>
    /// An array belongs to the assembly of its element, a generic type to that of its definition.
    /// For a class C of the game, C[] is no system type, but a list of C is.
    /// </summary>
    private static bool IsSystem(Type type) => type.Assembly == typeof(object).Assembly;

    /// <summary>The full name with short assembly names, so that newer versions can read old data.</summary>
    private static string NameOf(Type type)
    {
        if (type.IsArray)
            return NameOf(type.GetElementType()!) + "[]";
        if (!type.IsGenericType)
            return type.FullName!;

        // FullName of a closed generic type would contain assembly versions, so the arguments are
        // put together here: a list of int becomes
        // System.Collections.Generic.List`1[[System.Int32, mscorlib]].
        IEnumerable<string> arguments = type.GetGenericArguments().Select(argument => $"[{NameOf(argument)}, {LibraryName(argument)}]");
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', arguments)}]";
    }

    private static string LibraryName(Type type) => IsSystem(type) ? "mscorlib" : type.Assembly.GetName().Name!;

    /// <summary>The id of the type's assembly, whose record is written on first use.</summary>
    private int LibraryOf(Type type)
    {
        if (m_Libraries.TryGetValue(type.Assembly, out int id))
            return id;

        m_Libraries.Add(type.Assembly, id = ++m_LastId);
        Start(SerializationRecordType.BinaryLibrary);
        m_Out.Write(id);
        m_Out.Write(LibraryName(type));
        return id;
    }

    /// <summary>
    /// Ids begin at 1. When first is true, the caller has to get the object written, or references
    /// to it lead nowhere.
    /// </summary>
    private int IdOf(object value, out bool first)
    {
        first = !m_Ids.TryGetValue(value, out int id);
        if (first)
            m_Ids.Add(value, id = ++m_LastId);
        return id;
    }

    private void Start(SerializationRecordType record) => m_Out.Write((byte)record);

    private enum BinaryArrayKind : byte
    {
        Single = 0,
    }

    private sealed record Missing(Type Type);

    /// <summary>A value in an untyped slot.</summary>
    private sealed record Loose(object? Value);

    /// <summary>Compares strings by value and everything else by reference.</summary>
    private sealed class SameObjectOrText : IEqualityComparer<object>
    {
        public new bool Equals(object? a, object? b) => a is string text ? text.Equals(b as string, StringComparison.Ordinal) : ReferenceEquals(a, b);

        /// <summary>
        /// RuntimeHelpers ignores an overridden GetHashCode, so the hash fits the comparison by
        /// reference and stays the same when the object's content changes.
        /// </summary>
        public int GetHashCode(object value) =>
            value is string text ? text.GetHashCode() : System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(value);
    }
}
