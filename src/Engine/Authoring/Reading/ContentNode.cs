/*
 * Parses a content file into a tree of nodes, each of which remembers where it was written. Parse
 * runs the nested Parser, which makes a single forward pass over the bytes and counts lines on the
 * way. The As methods then check a node's kind and convert it, throwing a ContentException with
 * the node's file and line if it doesn't fit. Numbers stay text until then, because only the
 * caller knows the type it needs.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>A value in a content file (JSON with comments), with its file and line for error messages.</summary>
public sealed class ContentNode
{
    private static readonly JsonReaderOptions s_Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Shared by the texts and numbers, of which there are tens of thousands.</summary>
    private static readonly List<ContentNode> s_NoItems = [];

    /// <inheritdoc cref="s_NoItems"/>
    private static readonly List<KeyValuePair<string, ContentNode>> s_NoFields = [];

    /// <summary>
    /// Only arrays own a list here and only objects own one below; all other nodes share the static
    /// empty ones, so nothing may be added without checking the kind first.
    /// </summary>
    private readonly List<ContentNode> m_Items;
    private readonly List<KeyValuePair<string, ContentNode>> m_Fields;

    private ContentNode(string file, int line, JsonValueKind kind)
    {
        File = file;
        Line = line;
        Kind = kind;
        m_Items = kind == JsonValueKind.Array ? [] : s_NoItems;
        m_Fields = kind == JsonValueKind.Object ? [] : s_NoFields;
    }

    public string File { get; }

    public int Line { get; }

    public JsonValueKind Kind { get; }

    /// <summary>A string's content or a number as written; otherwise empty.</summary>
    public string Text { get; private init; } = "";

    /// <summary>The elements of an array.</summary>
    public IReadOnlyList<ContentNode> Items => m_Items;

    /// <summary>The fields of an object, in file order.</summary>
    public IReadOnlyList<KeyValuePair<string, ContentNode>> Fields => m_Fields;

    /// <summary>Returns a field of an object, or null.</summary>
    public ContentNode? this[string field]
    {
        get
        {
            // A linear search by exact name. Nodes that are not objects have no fields and so
            // return null, while a field written as null returns a node of kind Null.
            foreach ((string name, ContentNode value) in m_Fields)
            {
                if (name == field)
                    return value;
            }

            return null;
        }
    }

    public static ContentNode Parse(string file, ReadOnlySpan<byte> text)
    {
        // Utf8JsonReader rejects a byte order mark as invalid JSON, so it is cut off first.
        if (text.StartsWith(Encoding.UTF8.Preamble))
            text = text[Encoding.UTF8.Preamble.Length..];
        try
        {
            var parser = new Parser(file, text);
            return parser.Read();
        }
        catch (JsonException problem)
        {
            throw new ContentException(file, (int)(problem.LineNumber ?? 0) + 1, "This is not valid JSON: " + problem.Message.Split(" LineNumber:")[0]);
        }
    }

    public ContentException Error(string problem) => new(File, Line, problem);

    public string AsText() => Kind == JsonValueKind.String ? Text : throw Error("Write a \"text\" here");

    public bool AsFlag() => Kind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw Error("Write true or false here"),
    };

    /// <summary>Parses the number as exactly this type.</summary>
    public T AsNumber<T>() where T : IParsable<T> =>
        Kind == JsonValueKind.Number && T.TryParse(Text, CultureInfo.InvariantCulture, out T? number)
            ? number
            : throw Error($"Write a number here that fits {typeof(T).Name}");

    /// <summary>Reads an array of <paramref name="min"/> to <paramref name="max"/> numbers.</summary>
    public float[] AsFloats(int min, int max)
    {
        if (Kind != JsonValueKind.Array || m_Items.Count < min || m_Items.Count > max)
            throw Error($"Write a list of {(min == max ? $"{min}" : $"{min} to {max}")} numbers here");
        // An element that is not a number is reported at its own line, not at that of the list.
        return [.. m_Items.Select(item => item.AsNumber<float>())];
    }

    public IReadOnlyList<ContentNode> AsList() => Kind == JsonValueKind.Array ? m_Items : throw Error("Write a [list] here");

    public IReadOnlyList<KeyValuePair<string, ContentNode>> AsRecord() =>
        Kind == JsonValueKind.Object ? m_Fields : throw Error("Write a { record } here");

    private ref struct Parser(string file, ReadOnlySpan<byte> text)
    {
        private readonly ReadOnlySpan<byte> m_Text = text;
        /// <summary>
        /// Must not be readonly: the reader is a mutable struct, and each Read would then advance a
        /// temporary copy.
        /// </summary>
        private Utf8JsonReader m_Reader = new(text, s_Options);
        /// <summary>
        /// Byte offset up to which line breaks have been counted; m_Line is the line at that
        /// offset.
        /// </summary>
        private int m_Counted;
        private int m_Line = 1;

        public ContentNode Read()
        {
            // Moves onto the first token; an empty file fails here with a JsonException.
            m_Reader.Read();
            ContentNode whole = Value();
            // Expects the end of the text. Anything but white space or comments after the value
            // makes the reader throw.
            m_Reader.Read();
            return whole;
        }

        /// <summary>
        /// Expects the reader on the first token of a value and leaves it on the last, so the loops
        /// below can simply read on to the next element or the closing bracket.
        /// </summary>
        private ContentNode Value()
        {
            int line = Line();
            switch (m_Reader.TokenType)
            {
                case JsonTokenType.StartArray:
                    var list = new ContentNode(file, line, JsonValueKind.Array);
                    while (m_Reader.Read() && m_Reader.TokenType != JsonTokenType.EndArray)
                        list.m_Items.Add(Value());
                    return list;
                case JsonTokenType.StartObject:
                    var record = new ContentNode(file, line, JsonValueKind.Object);
                    while (m_Reader.Read() && m_Reader.TokenType != JsonTokenType.EndObject)
                        AddField(record);
                    return record;
                case JsonTokenType.Number:
                    // The digits are kept as written, so that 3 and 3.0 can still be told apart
                    // and no precision is lost before AsNumber.
                    return new ContentNode(file, line, JsonValueKind.Number) { Text = Encoding.UTF8.GetString(m_Reader.ValueSpan) };
                case JsonTokenType.String:
                    // GetString resolves escape sequences, which the raw bytes would still
                    // contain.
                    return new ContentNode(file, line, JsonValueKind.String) { Text = m_Reader.GetString()! };
                case JsonTokenType.True:
                    return new ContentNode(file, line, JsonValueKind.True);
                case JsonTokenType.False:
                    return new ContentNode(file, line, JsonValueKind.False);
                default:
                    return new ContentNode(file, line, JsonValueKind.Null);
            }
        }

        private void AddField(ContentNode record)
        {
            string name = m_Reader.GetString()!;
            int line = Line();
            // Also catches a first definition of null, since that is stored as a node too.
            if (record[name] != null)
                throw new ContentException(file, line, $"\"{name}\" is defined twice; keep one of them");
            m_Reader.Read();
            record.m_Fields.Add(new(name, Value()));
        }

        /// <summary>
        /// Counts only the line breaks since the last call, so the whole file is scanned once. With
        /// two breaks before a token at byte 10, m_Line goes from 1 to 3 and m_Counted to 10; a
        /// token at byte 14 on the same line adds nothing. Calls must follow the order of the
        /// tokens, as a position before m_Counted would make the slice throw.
        /// </summary>
        private int Line()
        {
            int position = (int)m_Reader.TokenStartIndex;
            m_Line += m_Text[m_Counted..position].Count((byte)'\n');
            m_Counted = position;
            return m_Line;
        }
    }
}
