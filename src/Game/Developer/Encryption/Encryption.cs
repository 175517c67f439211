/*
 * Offers three fields and two buttons to try a key and a text with AesText. Encrypt writes its
 * output into the third field, and Decrypt reads that field, not the plain text, so a changed key
 * or an edited secret shows its effect there. Open runs both once to start with a complete round
 * trip.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Encrypts and decrypts texts with the request cipher.</summary>
public sealed class Encryption : IDeveloperScene
{
    private const float LEFT = 60, WIDTH = 760;

    private InputField m_Key = null!;
    private InputField m_Plain = null!;
    private InputField m_Secret = null!;
    private Text m_Result = null!;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform ground = Kit.AddGround("Encryption");
        m_Key = AddField(ground, "Key", -120, "a key of any length");
        m_Plain = AddField(ground, "Text", -220, "all done");
        m_Secret = AddField(ground, "Encrypted", -320, "");
        m_Result = Kit.Write(Kit.Place(ground, "Result", Align.UpperLeft, LEFT, -420, WIDTH, 60), "", "Strong", 24, Skin.Inks.Accent);
        AddButton(ground, "Encrypt", 0, Encrypt);
        AddButton(ground, "Decrypt", 220, Decrypt);
        // The order matters: Decrypt needs the secret that Encrypt has just written.
        Encrypt();
        Decrypt();
    }

    private void Encrypt() => m_Secret.Value = AesText.Encrypt(m_Plain.Value, m_Key.Value);

    /// <summary>
    /// A null from AesText stands for failure and becomes the message.
    /// </summary>
    private void Decrypt() => m_Result.Value = AesText.Decrypt(m_Secret.Value, m_Key.Value) ?? "The key doesn't fit";

    private static InputField AddField(RectTransform ground, string name, float y, string value)
    {
        Kit.Write(Kit.Place(ground, name, Align.UpperLeft, LEFT, y, WIDTH, 24), name, "Strong", 15, Skin.Inks.Muted);
        return Kit.AddField(ground, LEFT, y - 28, WIDTH, value);
    }

    private static void AddButton(RectTransform ground, string name, float x, Action pressed)
    {
        // Buttons are 200 wide, so an offset of 220 leaves a gap of 20.
        RectTransform button = Kit.Place(ground, name, Align.UpperLeft, LEFT + x, -500, 200, 58);
        Kit.MakeButton(button, "Secondary", pressed);
        Kit.Label(button, name, Skin.Inks.Text);
    }
}
