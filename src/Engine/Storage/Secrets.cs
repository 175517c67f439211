/*
 * Encrypts each secret into its own file below the data folder and turns storage or decryption
 * failures into null or false. On Windows the system's per-user data protection does the work.
 * Elsewhere AES-GCM is used with a random key, which Key creates on first need and keeps in the
 * same folder, so the secrets are readable only as long as that key file survives.
 */
using System.Security.Cryptography;
using System.Text;

namespace Ironvale.Engine;

/// <summary>Stores strings that only the current user of the machine may read, such as the account's password.</summary>
public static class Secrets
{
    private const string FOLDER = "protected";
    private const string KEY_FILE = "key";
    private const int KEY_SIZE = 32;
    private const int NONCE_SIZE = 12;
    private const int TAG_SIZE = 16;

    /// <summary>Returns null if there is no such secret, or if it was stored on another machine or by another user.</summary>
    public static string? Get(string name)
    {
        try
        {
            string path = PathOf(name);
            return File.Exists(path) ? Encoding.UTF8.GetString(Unprotect(File.ReadAllBytes(path))) : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Log.Error($"A secret can't be read: {problem.Message}");
            return null;
        }
    }

    public static bool Set(string name, string text)
    {
        try
        {
            SafeFile.Write(PathOf(name), Protect(Encoding.UTF8.GetBytes(text)), isPrivate: true);
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Log.Error($"A secret can't be written: {problem.Message}");
            return false;
        }
    }

    /// <summary>Names are arbitrary strings, so files are named by their hash.</summary>
    private static string PathOf(string name)
    {
        // The folder is created even for a lookup, so reading can fail here as well; both callers
        // do this inside their try block.
        string folder = Files.Resolve(FOLDER);
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        return Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(name)))[..32]);
    }

    private static byte[] Protect(byte[] plain)
    {
        if (OperatingSystem.IsWindows())
            return ProtectedData.Protect(plain, null, DataProtectionScope.CurrentUser);
        using var cipher = new AesGcm(Key(), TAG_SIZE);
        // The layout is nonce, tag, ciphertext, and Unprotect relies on it: 5 bytes of text give
        // 12 + 16 + 5 = 33 bytes.
        byte[] all = new byte[NONCE_SIZE + TAG_SIZE + plain.Length];
        // The key is reused for all secrets, so each encryption needs a new nonce; repeating one
        // would break AES-GCM's protection.
        RandomNumberGenerator.Fill(all.AsSpan(0, NONCE_SIZE));
        cipher.Encrypt(all.AsSpan(0, NONCE_SIZE), plain, all.AsSpan(NONCE_SIZE + TAG_SIZE), all.AsSpan(NONCE_SIZE, TAG_SIZE));
        return all;
    }

    private static byte[] Unprotect(byte[] all)
    {
        if (OperatingSystem.IsWindows())
            return ProtectedData.Unprotect(all, null, DataProtectionScope.CurrentUser);
        // Exactly 28 bytes is valid and decrypts to an empty text; anything shorter would make the
        // array size below negative.
        if (all.Length < NONCE_SIZE + TAG_SIZE)
            throw new CryptographicException("it is truncated");
        using var cipher = new AesGcm(Key(), TAG_SIZE);
        byte[] plain = new byte[all.Length - NONCE_SIZE - TAG_SIZE];
        // Throws a CryptographicException if the tag doesn't match, as with altered data or
        // another key; Get then returns null.
        cipher.Decrypt(all.AsSpan(0, NONCE_SIZE), all.AsSpan(NONCE_SIZE + TAG_SIZE), all.AsSpan(NONCE_SIZE, TAG_SIZE), plain);
        return plain;
    }

    private static byte[] Key()
    {
        string path = PathOf(KEY_FILE);
        // A key file of the wrong length is replaced like a missing one, after which secrets
        // stored under the earlier key no longer decrypt.
        if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KEY_SIZE } known)
            return known;
        byte[] key = RandomNumberGenerator.GetBytes(KEY_SIZE);
        SafeFile.Write(path, key, isPrivate: true);
        return key;
    }
}
