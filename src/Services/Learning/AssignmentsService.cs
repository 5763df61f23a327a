namespace Zidaz.Services;

/// <summary>REST service for assignments: parents give their children lessons, and withdraw them.</summary>
public sealed class AssignmentsService : Service
{
    public override string Path =>
        "/Tindra.Orvalo.AssignmentSystem/Tindra.Orvalo.AssignmentSystem.WebAPI/api/v1/Assignments/";

    public override string[] Migrations => [AssignmentRepository.Table];

    private AssignmentRepository Assignments => field ??= new AssignmentRepository(Database);

    private Curriculum Tables => field ??= new Curriculum(Curriculum.FolderOf(Options));

    [Rest("GET", "GetAssignments/{child}/{section}")]
    public object GetAssignments(Call call) => Assignments.Of(call.ChildId);

    [Rest("POST", "GetAssignments")]
    public object Find(Call call) =>
        Ids(call).Select(id => Assignments.Find(id, call.FamilyId)).OfType<UserAssignment>().ToList();

    /// <summary>Creates assignments. A lesson that a child hasn't completed yet isn't assigned again.</summary>
    [Rest("POST", "")]
    public object Create(Call call)
    {
        RefuseChild(call);
        var results = call.Json<List<CreateAssignmentRequest?>>().ConvertAll(wish => Create(call, wish));
        return new BulkAssignmentResponse
        {
            Success = results.TrueForAll(result => result.Success),
            AssignmentResponses = results,
        };
    }

    /// <summary>Replaces the list of children that have an assignment.</summary>
    [Rest("PUT", "")]
    public object Update(Call call)
    {
        RefuseChild(call);
        var update = call.Json<AssignmentUpdateRequest>();
        if (Assignments.Find(update.Id, call.FamilyId) is not { Id: { } id })
            return new AssignmentResponse { Id = update.Id, Reason = ResponseResult.IdNotFound };
        Assignments.SetChildren(id, Children(call, update.Students));
        return new AssignmentResponse
        {
            Success = true,
            Id = id,
            Reason = ResponseResult.Updated,
        };
    }

    [Rest("DELETE", "")]
    public object Delete(Call call)
    {
        RefuseChild(call);
        foreach (var id in Ids(call))
            if (Assignments.Find(id, call.FamilyId) != null)
                Assignments.SetChildren(id, []);
        return new AssignmentResponse { Success = true, Reason = ResponseResult.Updated };
    }

    private static List<string> Ids(Call call) => [.. call.Json<List<string?>>().OfType<string>()];

    private static void RefuseChild(Call call)
    {
        if (call.Session!.ChildId != null)
            throw new CallException(403, "a child gives no lessons");
    }

    private IEnumerable<long> Children(Call call, List<string>? guids) =>
        (guids ?? []).Select(guid => Sessions.FindChild(Database, call.FamilyId, guid)).Distinct().ToList();

    private AssignmentResponse Create(Call call, CreateAssignmentRequest? wish)
    {
        var name = Tables.Find("topics", "skill", wish?.Standard ?? "")?["name"];
        var children = Children(call, wish?.Students);
        if (name == null || !children.Any())
            return new AssignmentResponse { Name = wish?.Standard, Reason = ResponseResult.Invalid };
        var missing = children.Where(child => Assignments.FindOpen(wish!.Standard, child) == null).ToList();
        return missing.Count == 0
            ? new AssignmentResponse
            {
                Success = true,
                Id = Assignments.FindOpen(wish!.Standard, children.First()),
                Name = name,
                Reason = ResponseResult.Duplicate,
            }
            : new AssignmentResponse
            {
                Success = true,
                Id = Assignments.Add(wish!.Standard, wish.ClassSection ?? "", missing),
                Name = name,
                Reason = ResponseResult.Added,
            };
    }
}
