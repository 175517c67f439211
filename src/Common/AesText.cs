using System.Security.Cryptography;
using System.Text;

namespace Ironvale;

/// <summary>
/// Encrypts the strings that game and server exchange: Base64 of a random initialisation vector followed by the AES-128-CBC ciphertext of
/// the UTF-8 text.
/// </summary>
public static class AesText
{
    /// <summary>Longer keys are allowed, but only this many bytes are used.</summary>
    public const int KEY_LENGTH = 16;

    private const int BLOCK = 16;

    /// <summary>One wrong key in 256 passes the padding check; what it yields is no valid text.</summary>
    private static readonly UTF8Encoding s_Strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <param name="text">The plain text.</param>
    /// <param name="key">At least <see cref="KEY_LENGTH"/> bytes long.</param>
    public static string Encrypt(string text, string key)
    {
        using Aes aes = Open(key);
        byte[] vector = RandomNumberGenerator.GetBytes(BLOCK);
        byte[] cipher = aes.EncryptCbc(Encoding.UTF8.GetBytes(text), vector);
        return Convert.ToBase64String([.. vector, .. cipher]);
    }

    /// <summary>Returns the plain text, or null if it was not encrypted with this key.</summary>
    public static string? Decrypt(string text, string key)
    {
        try
        {
            byte[] bytes = Convert.FromBase64String(text);
            if (bytes.Length < 2 * BLOCK)
                return null;

            using Aes aes = Open(key);
            return s_Strict.GetString(aes.DecryptCbc(bytes.AsSpan(BLOCK), bytes.AsSpan(0, BLOCK)));
        }
        catch (Exception e) when (e is FormatException or CryptographicException or DecoderFallbackException)
        {
            return null;
        }
    }

    private static Aes Open(string key)
    {
        Aes aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key)[..KEY_LENGTH];
        return aes;
    }
}
