using System.Security.Cryptography;
using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// An identity stored next to the game's data folders, so that a new data folder acts as a new device of the same person, who can recover
/// the account. The identity differs for each <paramref name="place"/>.
/// </summary>
public sealed class LocalSignIn(string identity, string place = "") : ISignIn
{
    private const int ID_BYTES = 16;

    public bool IsSignedIn => UserId.Length > 0;

    public string UserId { get; private set; } = "";

    public string UserName => identity;

    public void Authenticate(Action<bool, string> done)
    {
        Task<string> reading = Task.Run(ReadOrMake);
        BackgroundWork.Track(reading, () =>
        {
            UserId = reading.IsCompletedSuccessfully ? reading.Result : "";
            done(IsSignedIn, IsSignedIn ? "" : "The identity can't be stored on this machine");
        });
    }

    private string ReadOrMake()
    {
        string folder = Files.DefaultFolder(App.ProductName + " identities");
        string file = Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(identity + place)))[..ID_BYTES]);
        if (File.Exists(file) && File.ReadAllText(file) is { Length: > 0 } known)
            return known;
        string id = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(ID_BYTES));
        SafeFile.Write(file, Encoding.UTF8.GetBytes(id), isPrivate: true);
        return id;
    }
}
