/*
 * Carries a game request from HTTP to its reply. Handle looks up the path, reads the form, waits
 * for a place under the request limit and runs the route's handler: anonymous ones directly, the
 * others through HandleForPlayer inside the ledger. An Exchange accompanies each request and holds
 * the key, first that of the options, then that of the session. Failures end in the same refused
 * reply and a log entry, except that an unknown path gives 404 and a storage failure 503.
 */
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;

namespace Ironvale.Server;

/// <summary>
/// The transport layer for game requests: form parsing, encryption, sessions and message numbers. The route's handler does the rest.
/// </summary>
internal sealed partial class Gateway(
    Ledger ledger, Router router, ServerOptions options, ServerSettings settings, GameClock clock, Journal journal, ServerLog log,
    RequestLimit limit)
{
    /// <summary>
    /// 262,144, the limit for a single form value; the content of an uploaded file is not measured
    /// by it.
    /// </summary>
    private const int LARGEST_FORM = 256 * 1024;

    /// <summary>
    /// Needs no lock, because HandleForPlayer only runs inside ledger.Run.
    /// </summary>
    private readonly PlayerCache m_Players = new();

    public async Task Handle(HttpContext context)
    {
        string path = context.Request.Path.Value!.Trim();
        string sid = context.Request.Headers[GameWire.SESSION_HEADER].ToString();
        try
        {
            string? reply = await Handle(context, path, sid);
            if (reply == null)
                context.Response.StatusCode = StatusCodes.Status404NotFound;
            else
                await context.Response.WriteAsync(reply);
        }
        catch (StorageException)
        {
            // The inner Handle lets this exception pass on purpose, so that the client gets a
            // status instead of a refused reply.
            context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        }
    }

    private async Task<string?> Handle(HttpContext context, string path, string sid)
    {
        // Created outside the try block, because the catch blocks name its sender and the refusal
        // is encrypted with its key.
        var exchange = new Exchange { Key = options.Key };
        try
        {
            if (router.FindAnonymous(path) is { } open)
            {
                // The form is received before a place is taken, so a slow upload does not occupy
                // one. There is no session here, so body and reply both use the key of the
                // options.
                Form form = await ReadForm(context, path);
                using IDisposable place = await limit.Begin(context);
                return exchange.Write(Reply.Write(await open(exchange.Read(form.Text))));
            }

            if (router.Find(path) is { } handler)
            {
                Form form = await ReadForm(context, path);
                using IDisposable place = await limit.Begin(context);
                ReplayFile? replay = form.File == null ? null : await ReadReplay(form.File);
                // Encrypted only after the ledger is done, by which time HandleForPlayer has put
                // the session's key into the exchange.
                return exchange.Write(await ledger.Run(data => HandleForPlayer(data, exchange, path, sid, form, replay, handler)));
            }

            return null;
        }
        catch (Refusal refusal)
        {
            // The reason goes to the log only; the client gets the general refusal.
            log.Write($"{path}{exchange.Sender} refused: {refusal.Message}");
        }
        catch (OperationCanceledException) when (context.RequestAborted.IsCancellationRequested)
        {
            // Only if the client has gone. Any other cancellation falls through to the next catch
            // and is logged as an error.
            log.Write($"{path}{exchange.Sender}: the client has hung up");
        }
        catch (Exception e) when (e is not StorageException)
        {
            log.Error(path + exchange.Sender, e);
        }

        // Uses whichever key the exchange holds by now: that of the options if the request failed
        // before its session was accepted, otherwise the session's.
        return exchange.Write(Reply.REFUSED);
    }

    /// <summary>
    /// Runs one request in one transaction, and the order matters: session, key, body, repeated
    /// reply, player, handler, save. An exception on the way leaves the player out of the cache,
    /// since Take has removed it and Keep comes last.
    /// </summary>
    private string HandleForPlayer(
        Transaction data, Exchange exchange, string path, string sid, Form form, ReplayFile? replay, Func<Request, BaseServerResponse?> handler)
    {
        Session session = Session.Find(data, sid) ?? throw new Refusal("no such session");
        exchange.Sender = " of " + session.UserId;
        long now = clock.Now;
        // A session idle for exactly the allowed number of days still passes.
        if (session.LastUsed < now - settings.SessionIdleDays * Durations.DAY)
            throw new Refusal("the session has expired");

        limit.NoteLive(session);
        // Must precede the reading of the body, which is encrypted with the session's key. Without
        // a key in the options everything stays plain text, whatever the session holds.
        exchange.Key = options.Key == null ? null : session.EncryptionKey;
        Fields body = exchange.Read(form.Text);
        // Replay uploads carry no message number, so their replies are neither looked up nor
        // remembered.
        int? number = path == Routes.REPLAY_UPLOAD ? null : body.GetMessageNumber();
        // A request that is sent again, for instance after a lost reply, gets the first reply, and
        // its handler does not run a second time.
        if (number is { } asked && ReplyCache.Find(data, sid, asked, path) is { } known)
            return known;

        session.Touch(data, now);
        Player player = m_Players.Take(data, session.UserId);
        string reply = Reply.Write(handler(new Request(data, player, body, now)
        {
            Language = form.Language,
            Replay = replay,
        }));
        PlayerStore.Save(data, player);
        // Checked after saving, so that the player's own update counts as a change. A request that
        // changed nothing can simply run again, so its reply is not kept.
        if (number is { } answered && data.HasChanges)
            ReplyCache.Add(data, sid, answered, path, now, reply);
        journal.Note(data, player);
        m_Players.Keep(player);
        return reply;
    }

    /// <summary>
    /// Oversized forms are refused while they are being received. The connection stays open until the client has sent everything;
    /// otherwise it would see a reset instead of the response.
    /// </summary>
    private static async Task<Form> ReadForm(HttpContext context, string path)
    {
        if (!context.Request.HasFormContentType)
            throw new Refusal("not a form");

        try
        {
            // A replay upload may have two form values, any other request one; more make
            // ReadFormAsync throw, which ends in a refusal.
            int parts = path == Routes.REPLAY_UPLOAD ? 2 : 1;
            var limits = new FormOptions { ValueCountLimit = parts, ValueLengthLimit = LARGEST_FORM };
            IFormCollection form = await context.Request.ReadFormAsync(limits);
            string text = form.TryGetValue(GameWire.FORM_FIELD, out var value) ? value.ToString() : throw new Refusal("the form has no json");
            // Null for other paths and unless there is exactly one file; the handler then gets no
            // replay.
            IFormFile? file = path == Routes.REPLAY_UPLOAD && form.Files is [var only] ? only : null;
            return new Form(text, context.Request.Headers.AcceptLanguage.ToString(), file);
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException or InvalidOperationException or OperationCanceledException)
        {
            throw new Refusal("a form that is too large or broken");
        }
    }

    /// <summary>Unpacked here because other players' requests would have to wait for it on the ledger's thread.</summary>
    private static async Task<ReplayFile> ReadReplay(IFormFile file)
    {
        var bytes = new MemoryStream();
        await file.CopyToAsync(bytes);
        return ReplayFile.Open(bytes.ToArray()) ?? throw new Refusal("not a replay");
    }

    private sealed record Form(string Text, string Language, IFormFile? File);

    /// <summary>One request and its response, with their encryption key; without a key they are plain text.</summary>
    private sealed class Exchange
    {
        public string? Key { get; set; }

        /// <summary>Names the player in the log, as soon as the session is known.</summary>
        public string Sender { get; set; } = "";

        /// <summary>
        /// The refusal applies only with a key, when Decrypt returns null; plain text goes to the
        /// parser as it is.
        /// </summary>
        public Fields Read(string text) => Fields.Parse(
            Key == null ? text : AesText.Decrypt(text.Trim(), Key) ?? throw new Refusal("encrypted with another key"));

        public string Write(string reply) => Key == null ? reply : AesText.Encrypt(reply, Key);
    }
}
