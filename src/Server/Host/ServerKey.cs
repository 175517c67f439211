using System.Text;

namespace Ironvale.Server;

/// <summary>Finds the key of a shared server. Without one, a proxy would open the server to everybody.</summary>
internal static class ServerKey
{
    /// <summary>Unlike the command line, the environment is hidden from the other users of the computer.</summary>
    public const string VARIABLE = "IRONVALE_KEY";

    /// <param name="file">A file with the key; null takes it from the environment.</param>
    public static string? Find(string? file) => file == null ? Environment.GetEnvironmentVariable(VARIABLE) : Read(file);

    /// <summary>Keeps the key for the next start, because a new one locks all players out. Deleting its file is how to get a new one.</summary>
    public static string ReadOrMake(string dataFolder)
    {
        GameServer.CreateFolder(dataFolder);
        string file = Path.Combine(dataFolder, "key.txt");
        if (!File.Exists(file))
            SafeFile.Write(file, Encoding.UTF8.GetBytes(Secrets.Text(AesText.KEY_LENGTH) + "\n"), isPrivate: true);
        return Read(file);
    }

    /// <summary>Without the line break with which editors end a file.</summary>
    private static string Read(string file) => File.ReadAllText(file).Trim();
}
