/*
 * Turns one content node into a typed value, chosen by the .NET type the caller asks for. Enums go
 * to their own parser and other types through a fixed table of readers. Particle values build on
 * the curve reader and gradients on the colour reader, so a change to either format reaches both.
 * A malformed node ends in an error made by that node, whereas an unsupported type gives false or
 * an ArgumentException.
 */
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Parses the plain values of content files: numbers, strings, vectors, colours and curves.</summary>
public static class ContentValues
{
    /// <summary>
    /// Types are matched exactly, so a nullable or derived type finds no reader. Enums are absent
    /// because TryRead handles them before the lookup.
    /// </summary>
    private static readonly Dictionary<Type, Func<ContentNode, object>> s_Readers = new()
    {
        [typeof(bool)] = node => node.AsFlag(),
        [typeof(string)] = node => node.AsText(),
        [typeof(int)] = node => node.AsNumber<int>(),
        [typeof(uint)] = node => node.AsNumber<uint>(),
        [typeof(long)] = node => node.AsNumber<long>(),
        [typeof(ulong)] = node => node.AsNumber<ulong>(),
        [typeof(byte)] = node => node.AsNumber<byte>(),
        [typeof(float)] = node => node.AsNumber<float>(),
        [typeof(double)] = node => node.AsNumber<double>(),
        [typeof(Vector2)] = node => new Vector2(node.AsFloats(2, 2)),
        [typeof(Vector3)] = node => ReadVector3(node),
        [typeof(Vector4)] = node => new Vector4(node.AsFloats(4, 4)),
        [typeof(Quaternion)] = node => Maths.FromEuler(new Vector3(node.AsFloats(3, 3))),
        [typeof(Rect)] = node => node.AsFloats(4, 4) is var r ? new Rect(r[0], r[1], r[2], r[3]) : default,
        [typeof(Color)] = node => ReadColor(node),
        [typeof(Curve)] = ReadCurve,
        [typeof(ParticleValue)] = ReadParticleValue,
        [typeof(Gradient)] = ReadGradient,
        [typeof(Shader)] = node => Shader.Find(node.AsText()) ?? throw node.Error($"There is no shader \"{node.Text}\""),
        [typeof(Type)] = node => Types.Find(node.AsText()) ?? throw node.Error($"There is no class \"{node.Text}\""),
    };

    /// <summary>Returns false if the type is not a plain value.</summary>
    public static bool TryRead(Type type, ContentNode node, out object? value)
    {
        value = null;
        if (type.IsEnum)
            value = ReadEnum(type, node);
        else if (s_Readers.TryGetValue(type, out Func<ContentNode, object>? reader))
            value = reader(node);
        // Null is left when the type is neither an enum nor in the table, so false speaks about
        // the type and not about the node's content.
        return value != null;
    }

    /// <summary>
    /// IContent.Try doesn't catch the ArgumentException, since it handles only ContentException.
    /// </summary>
    public static T Read<T>(ContentNode node) =>
        TryRead(typeof(T), node, out object? value) ? (T)value! : throw new ArgumentException($"{typeof(T)} is not a plain value");

    /// <summary>A list of names combines several flags. A number stands for a value without a name.</summary>
    private static object ReadEnum(Type type, ContentNode node)
    {
        if (node.Kind == JsonValueKind.Number)
            return Enum.ToObject(type, node.AsNumber<int>());
        // ["A", "B"] becomes "A,B", the form in which Enum.TryParse combines flags.
        string text = node.Kind == JsonValueKind.Array ? string.Join(',', node.Items.Select(item => item.AsText())) : node.AsText();
        // An empty list or text means zero; returning here also keeps text[0] below in range.
        if (text.Length == 0)
            return Enum.ToObject(type, 0);
        // Enum.TryParse would also accept "3", so text starting with a digit is turned away first.
        // Names are case-sensitive.
        return !char.IsAsciiDigit(text[0]) && Enum.TryParse(type, text, out object? value)
            ? value
            : throw node.Error($"\"{text}\" is not a value of {type.Name}: {string.Join(", ", Enum.GetNames(type))}");
    }

    /// <summary>A single number is used for all three components.</summary>
    private static Vector3 ReadVector3(ContentNode node) =>
        node.Kind == JsonValueKind.Number ? new Vector3(node.AsNumber<float>()) : new Vector3(node.AsFloats(3, 3));

    private static Color ReadColor(ContentNode node) =>
        Color.TryParse(node.AsText(), out Color color) ? color : throw node.Error($"\"{node.Text}\" is not a colour; write \"#RRGGBB\" or \"#RRGGBBAA\"");

    /// <summary>Accepts a constant, a range, a curve or a pair of curves.</summary>
    private static ParticleValue ReadParticleValue(ContentNode node)
    {
        if (node.Kind == JsonValueKind.Number)
            return node.AsNumber<float>();
        if (node.Kind == JsonValueKind.Array && node.Items is [{ Kind: JsonValueKind.Number }, { Kind: JsonValueKind.Number }])
            return (node.Items[0].AsNumber<float>(), node.Items[1].AsNumber<float>());
        // A pair of curves and a curve with two keys are both lists of two, so the first item
        // decides. In [[0, 0], [1, 1]] it starts with a number and is a key; in [[[0, 0], [1, 1]],
        // "ease"] it starts with a list and is a whole curve.
        bool areTwo = node.Items is [{ Kind: JsonValueKind.String }, _] or [{ Items: [{ Kind: JsonValueKind.Array }, ..] }, _];
        return areTwo ? new ParticleValue { LowCurve = ReadCurve(node.Items[0]), HighCurve = ReadCurve(node.Items[1]) } : ReadCurve(node);
    }

    private static Curve ReadCurve(ContentNode node)
    {
        if (node.Kind == JsonValueKind.String)
        {
            return node.Text switch
            {
                "linear" => Curve.Linear,
                "ease" => Curve.EaseInOut,
                _ => throw node.Error($"\"{node.Text}\" is not a curve; write \"linear\", \"ease\" or [[time, value, in, out], …]"),
            };
        }

        float[][] keys = [.. node.AsList().Select(key => key.AsFloats(2, 4))];
        // Equal times would make Slope divide by zero. Starting at 1 lets a single key pass.
        for (int i = 1; i < keys.Length; i++)
        {
            if (keys[i][0] <= keys[i - 1][0])
                throw node.Items[i].Error("The times of a curve's keys must increase");
        }

        // Numbers 2 and 3 of a key are its slopes in and out. For [[0, 0], [2, 1]] the first key
        // gets 0 and 0.5, the second 0.5 and 0: the outer sides have no neighbour, and between the
        // keys both directions give 1 / 2.
        return new Curve([.. keys.Select((key, i) => new Curve.Key(key[0], key[1], Slope(keys, i, 2, i - 1), Slope(keys, i, 3, i + 1)))]);
    }

    /// <summary>A key without a tangent is connected linearly to its neighbour.</summary>
    private static float Slope(float[][] keys, int key, int written, int neighbour) =>
        keys[key].Length > written ? keys[key][written]
        : neighbour < 0 || neighbour >= keys.Length ? 0
        : (keys[neighbour][1] - keys[key][1]) / (keys[neighbour][0] - keys[key][0]);

    /// <summary>
    /// Keys keep their file order, and a malformed pair is reported at that pair.
    /// </summary>
    private static Gradient ReadGradient(ContentNode node) =>
        new([.. node.AsList().Select(key => key.AsList() is [var position, var color]
            ? (position.AsNumber<float>(), ReadColor(color))
            : throw key.Error("Write [position, \"#colour\"] here"))]);
}
