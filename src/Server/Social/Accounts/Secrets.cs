/*
 * Makes random texts and keeps passwords as PBKDF2 hashes, with the salt stored in front of the
 * derived bytes so that Match can repeat the derivation.
 */
using System.Security.Cryptography;

namespace Ironvale.Server;

/// <summary>Generates secure random strings and hashes passwords.</summary>
internal static class Secrets
{
    public const int PASSWORD_LENGTH = 24;

    private const string LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    /// <summary>
    /// The stored text doesn't record the rounds or sizes, so changing one of these three constants
    /// makes existing hashes stop matching.
    /// </summary>
    private const int ROUNDS = 50_000;
    private const int SALT = 16;
    private const int HASH = 32;

    public static string Text(int length) => RandomNumberGenerator.GetString(LETTERS, length);

    /// <summary>A salted, deliberately slow hash.</summary>
    public static string Hash(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SALT);
        return Convert.ToBase64String([.. salt, .. Derive(password, salt)]);
    }

    public static bool Match(string password, string hash)
    {
        // Expects the output of Hash: 16 bytes of salt and 32 derived ones, 48 in all.
        byte[] bytes = Convert.FromBase64String(hash);
        return CryptographicOperations.FixedTimeEquals(bytes.AsSpan(SALT), Derive(password, bytes.AsSpan(0, SALT)));
    }

    private static byte[] Derive(string password, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, ROUNDS, HashAlgorithmName.SHA256, HASH);
}
