/*
 * Builds a material from a parsed record: one entry names the shader, and the others are set as
 * vector properties under their own names.
 */
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Reads materials written as text: { "material": "UI/Sheen", "_Width": 0.2, "_Color": "#FFCC00" }.</summary>
internal static class MaterialReader
{
    private const string SHADER = "material";

    public static Material Read(ContentNode file)
    {
        var material = new Material(file[SHADER]!.AsText());
        foreach ((string name, ContentNode value) in file.AsRecord())
        {
            if (name != SHADER)
                material.SetVector(name, ReadValue(value));
        }

        return material;
    }

    /// <summary>
    /// A number fills all four components: 0.2 becomes (0.2, 0.2, 0.2, 0.2), and GetFloat reads it
    /// back from X.
    /// </summary>
    private static Vector4 ReadValue(ContentNode value) => value.Kind switch
    {
        JsonValueKind.Number => new Vector4(value.AsNumber<float>()),
        JsonValueKind.String => ContentValues.Read<Color>(value),
        _ => ContentValues.Read<Vector4>(value),
    };
}
