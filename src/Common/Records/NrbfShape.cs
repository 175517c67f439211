/*
 * Turns decoded records into objects by following the expected C# type, not the types named in the
 * data. Of finds or makes the shape for a type, and the shapes of lists, maps and classes get
 * those of their parts when constructed. Read then descends through the records and shapes
 * together, and a value that fits no case throws. Shapes are cached and shared between reads, so
 * they must not keep any state of a single read.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Formats.Nrbf;
using System.Reflection;

namespace Ironvale;

/// <summary>Converts decoded records to values of one expected type.</summary>
internal abstract class NrbfShape
{
    private static readonly ConcurrentDictionary<Type, NrbfShape> s_Shapes = [];

    /// <summary>
    /// GetOrAdd runs Make outside its locks, so Make can call Of again for nested types. Two
    /// threads may both make a shape, but one is kept and returned to both.
    /// </summary>
    public static NrbfShape Of(Type type) => s_Shapes.GetOrAdd(type, Make);

    /// <summary>
    /// Takes a raw value, a record or null. Null gives null, except for an enum, where it throws.
    /// </summary>
    public abstract object? Read(object? stored);

    /// <summary>
    /// Checks the record's type name against the expected type before any member is read.
    /// </summary>
    protected static ClassRecord AsClass(object stored, Type expected) =>
        stored is ClassRecord record && record.TypeNameMatches(expected)
            ? record
            : throw new InvalidDataException($"expected {expected}, found {(stored as SerializationRecord)?.TypeName.FullName ?? stored}");

    /// <summary>
    /// Lists and maps must be tested before the fallback: they have no public fields, so Fields
    /// would return them empty.
    /// </summary>
    private static NrbfShape Make(Type type)
    {
        if (type.IsPrimitive || type == typeof(string))
            return new Value(type);
        if (type == typeof(object))
            return new AnyValue();
        if (type.IsEnum)
            return new Number(type);
        if (type.IsArray)
            return new Items(type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return new Rows(type);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return new Map(type);
        return new Fields(type);
    }

    private sealed class Value(Type type) : NrbfShape
    {
        /// <summary>
        /// The type must match exactly, as nothing is converted: an int stored for a long field
        /// throws.
        /// </summary>
        public override object? Read(object? stored) => stored switch
        {
            null => null,
            PrimitiveTypeRecord record when record.Value.GetType() == type => record.Value,
            _ when stored.GetType() == type => stored,
            _ => throw new InvalidDataException($"expected {type.Name}, found {stored}"),
        };
    }

    /// <summary>A number, boolean or string; objects are not allowed in untyped fields.</summary>
    private sealed class AnyValue : NrbfShape
    {
        /// <summary>
        /// Boxed numbers and booleans match ValueType; class and array records fall through to the
        /// exception.
        /// </summary>
        public override object? Read(object? stored) => stored switch
        {
            null or string or ValueType => stored,
            PrimitiveTypeRecord record => record.Value,
            _ => throw new InvalidDataException($"expected a plain value, found {stored}"),
        };
    }

    private sealed class Number(Type type) : NrbfShape
    {
        /// <summary>
        /// An enum is expected as its int value. Enum.ToObject accepts numbers that no member has,
        /// so an unknown one passes unnoticed.
        /// </summary>
        public override object Read(object? stored) =>
            stored is int number ? Enum.ToObject(type, number) : throw new InvalidDataException($"expected {type.Name}, found {stored}");
    }

    private sealed class Items(Type element) : NrbfShape
    {
        /// <summary>
        /// Enums need their own case because their arrays are stored as int arrays. For primitives
        /// and strings, GetArray itself checks the array type and throws if it differs.
        /// </summary>
        public override object? Read(object? stored) => stored switch
        {
            null => null,
            SZArrayRecord<int> numbers when element.IsEnum => ToEnums(numbers.GetArray()),
            ArrayRecord array when element.IsPrimitive || element == typeof(string) => array.GetArray(element.MakeArrayType()),
            SZArrayRecord<SerializationRecord> records => ToObjects(records.GetArray()),
            _ => throw new InvalidDataException($"expected an array of {element.Name}, found {stored}"),
        };

        private Array ToEnums(int[] numbers)
        {
            // The element type is known only at run time, so the array is made by reflection; a
            // cast of the int array would not give the enum type.
            var result = Array.CreateInstance(element, numbers.Length);
            for (int i = 0; i < numbers.Length; i++)
                result.SetValue(Enum.ToObject(element, numbers[i]), i);
            return result;
        }

        private Array ToObjects(SerializationRecord?[] records)
        {
            // The element's shape is looked up here and not in the constructor, so a class can
            // hold an array or list of its own type without endless recursion while its shape is
            // made.
            NrbfShape shape = Of(element);
            var result = Array.CreateInstance(element, records.Length);
            // Null entries keep their place, so positions match the stored array; Map depends on
            // this to pair keys with values.
            for (int i = 0; i < records.Length; i++)
                result.SetValue(shape.Read(records[i]), i);
            return result;
        }
    }

    /// <summary>A list; slots beyond its size and null slots are skipped.</summary>
    private sealed class Rows(Type type) : NrbfShape
    {
        /// <summary>
        /// The list's inner array is read with the array shape: List&lt;int&gt; uses the shape of
        /// int[].
        /// </summary>
        private readonly NrbfShape m_Items = Of(type.GetGenericArguments()[0].MakeArrayType());

        public override object? Read(object? stored)
        {
            if (stored == null)
                return null;

            ClassRecord record = AsClass(stored, type);
            var items = (Array)m_Items.Read(record.GetArrayRecord("_items"))!;
            // The inner array often has spare slots: with a size of 3 and 4 slots, 3 are read. A
            // stored size of 9 with 4 slots is cut to 4, so the loop stays within the array.
            int size = Math.Min(record.GetInt32("_size"), items.Length);
            // The argument is the capacity; the list starts empty and grows by Add.
            var list = (IList)Activator.CreateInstance(type, size)!;
            for (int i = 0; i < size; i++)
            {
                // Skipping a null moves later items down: a, null, b becomes a, b.
                if (items.GetValue(i) is { } item)
                    list.Add(item);
            }

            return list;
        }
    }

    private sealed class Map(Type type) : NrbfShape
    {
        /// <summary>
        /// Keys and values are stored as two parallel arrays, each read with the shape of its own
        /// array type.
        /// </summary>
        private readonly NrbfShape m_Keys = Of(type.GetGenericArguments()[0].MakeArrayType());
        private readonly NrbfShape m_Values = Of(type.GetGenericArguments()[1].MakeArrayType());

        public override object? Read(object? stored)
        {
            if (stored == null)
                return null;

            ClassRecord record = AsClass(stored, type);
            var keys = (Array)m_Keys.Read(record.GetArrayRecord("Keys"))!;
            var values = (Array)m_Values.Read(record.GetArrayRecord("Values"))!;
            var map = (IDictionary)Activator.CreateInstance(type)!;
            // Entry i joins key i with value i. Surplus values are ignored, but too few values, a
            // null key or a duplicate key throw.
            for (int i = 0; i < keys.Length; i++)
                map.Add(keys.GetValue(i)!, values.GetValue(i));
            return map;
        }
    }

    /// <summary>A plain class. Fields that are missing or null in the data keep their defaults.</summary>
    private sealed class Fields(Type type) : NrbfShape
    {
        /// <summary>
        /// The fields and their shapes are paired once per type, so reading many objects does not
        /// repeat the lookup.
        /// </summary>
        private readonly (FieldInfo Field, NrbfShape Shape)[] m_Fields =
            [.. NrbfFields.Of(type).Select(field => (field, Of(field.FieldType)))];

        public override object? Read(object? stored)
        {
            if (stored == null)
                return null;

            ClassRecord record = AsClass(stored, type);
            // The class needs a public parameterless constructor; its field initializers supply
            // the defaults that the loop may leave in place.
            object result = Activator.CreateInstance(type)!;
            foreach ((FieldInfo field, NrbfShape shape) in m_Fields)
            {
                // HasMember must come first, since GetRawValue throws for a name that the record
                // lacks. Members without a matching field are ignored, so data may have more
                // fields than the class.
                if (record.HasMember(field.Name) && shape.Read(record.GetRawValue(field.Name)) is { } value)
                    field.SetValue(result, value);
            }

            return result;
        }
    }
}
