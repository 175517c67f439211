namespace Ironvale.Engine;

/// <summary>An external account that the player can sign in to. Its id is a secret known only to its owner.</summary>
public interface ISignIn
{
    bool IsSignedIn { get; }

    /// <summary>Unguessable, so it serves as proof of identity. Never log it.</summary>
    string UserId { get; }

    string UserName { get; }

    /// <summary>Always calls back in a later frame, with a success flag and a message.</summary>
    void Authenticate(Action<bool, string> done);
}
