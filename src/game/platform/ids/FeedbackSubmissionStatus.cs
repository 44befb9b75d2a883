/*
 * Follows a feedback submission from never begun, the default, to success or error.
 */
namespace Cindervale;

public enum FeedbackSubmissionStatus : byte
{
    NeverInitiated = 0,
    Submitting = 1,
    SubmittedOkay = 2,
    ErrorSubmitting = 3,
}
